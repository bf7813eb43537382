/*
 * Asks once for each projectId which names exports would still show, and draws the answer as a
 * warning with a link to the pseudonym list. The reply goes into names, or a failure as friendly
 * words into error, and these two states decide what is drawn.
 */
import { useEffect, useState } from 'react'
import { Link } from 'react-router'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import layout from '../frame/controls/Failure.module.css'
import { Notice } from '../frame/controls/Notice'
import { friendlyError } from '../frame/errorWords'

const list = new Intl.ListFormat('en-GB')

/** Beside the switch for pseudonyms: whom exports would still name, and the way to the list. */
export function UnlistedNames({ projectId }: { projectId: string }) {
  const [names, setNames] = useState<readonly string[]>([])
  const [error, setError] = useState<string>()
  useEffect(() => {
    api.export
      .unlistedNames(projectId)
      .then(setNames, (failure) => setError(friendlyError(failure)))
  }, [projectId])
  // The list is empty while the request runs, when no name is left over and when it failed. No
  // warning is due in these cases, so error alone goes to Failure, undefined unless the request
  // failed.
  if (names.length === 0) return <Failure error={error} />
  return (
    <Notice tone="warn">
      <div className={layout.failure}>
        <p>
          Not on the list of names: {list.format(names.map((name) => `“${name}”`))}. Your own
          writing names them, and so would exports.
        </p>
        <Link to={`/projects/${projectId}/pseudonyms`} className={buttons.button}>
          Add to the list
        </Link>
      </div>
    </Notice>
  )
}
