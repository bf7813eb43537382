import { useState } from 'react'
import { Link } from 'react-router'
import { NO_PROJECT } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Waiting } from '../frame/controls/Waiting'
import type { Stored } from './StoredCopies'

interface ReadStateProps {
  of: readonly Stored<unknown>[]
  /** Said until all of it is here. */
  waiting: string
}

/** How the reading of what a screen shows goes: that it waits, or why it can't be read and the way to try again. */
export function ReadState({ of: all, waiting }: ReadStateProps) {
  const failed = all.filter(({ error }) => error !== undefined)
  const [isTrying, setTrying] = useState(false)

  async function tryAgain() {
    setTrying(true)
    await Promise.all(failed.map(({ reload }) => reload()))
    setTrying(false)
  }

  if (failed[0]) {
    const way =
      failed[0].error === NO_PROJECT ? (
        <Link to="/projects" className={buttons.button}>
          Back to Projects
        </Link>
      ) : (
        <button type="button" className={buttons.button} disabled={isTrying} onClick={tryAgain}>
          Try again
        </button>
      )
    return <Failure error={failed[0].error} action={way} />
  }
  return all.every(({ value }) => value !== undefined) ? null : <Waiting>{waiting}</Waiting>
}
