/*
 * Draws a link to an address within the current project; where an interview is named, a click also
 * asks the studio to open it at 'annotate', before the router moves on.
 */
import { Link, useParams } from 'react-router'
import type { WayToMend } from '../../bridge/messages'
import buttons from '../frame/controls/buttons.module.css'
import { requestStudioOpen } from './studioRequest'

/** Leads from a refusal to what is in its way. */
export function WayTo({ label, address, interviewId }: WayToMend) {
  const { projectId = '' } = useParams()
  return (
    <Link
      to={`/projects/${projectId}/${address}`}
      className={buttons.button}
      onClick={() => {
        if (interviewId) {
          requestStudioOpen(projectId, { caseId: interviewId, destination: 'annotate' })
        }
      }}
    >
      {label}
    </Link>
  )
}
