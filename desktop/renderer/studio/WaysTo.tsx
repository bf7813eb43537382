/*
 * Draws a row of links, one for each different pair of label and address. Each leads into the
 * current project and, where an interview is named, asks the studio to open it on the given page.
 */
import { Link, useParams } from 'react-router'
import type { WayToMend } from '../../bridge/messages'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { requestStudioOpen } from './studioRequest'

/** Leads from a refusal to all that is in its way, and to each place once. */
export function WaysTo({ ways }: { ways: readonly WayToMend[] }) {
  // Of ways with the same key, the map keeps the first one's position and the last one's content.
  const places = new Map(ways.map((way) => [`${way.label} ${way.address}`, way]))
  return (
    <div className={fields.row}>
      {[...places].map(([place, way]) => (
        <WayTo key={place} {...way} />
      ))}
    </div>
  )
}

function WayTo({ label, address, interviewId, page = 'annotate' }: WayToMend) {
  const { projectId = '' } = useParams()
  return (
    <Link
      to={`/projects/${projectId}/${address}`}
      className={buttons.button}
      onClick={() => {
        if (interviewId) {
          requestStudioOpen(projectId, { caseId: interviewId, destination: page })
        }
      }}
    >
      {label}
    </Link>
  )
}
