import { useCallback, useState } from 'react'
import { useNavigate, useParams } from 'react-router'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useOpenSource } from '../coding/useOpenSource'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { friendlyError } from '../frame/errorWords'
import { recordIn } from '../study/recordIn'
import { useAnnotations, useProject } from '../study/useStored'
import type { Outcome } from './ExportRuns'

/** Why nothing was exported, with the way to what has to be mended first. */
export const ExportFailure = ({ failure, extractId }: Outcome) => (
  <Failure
    error={failure}
    action={extractId && <ReviewQuotation key={extractId} extractId={extractId} />}
  />
)

/** Leads from a refused export to the quotation that is in its way, where its link can be mended. */
function ReviewQuotation({ extractId }: { extractId: string }) {
  const { projectId = '' } = useParams()
  const project = useProject(projectId).value
  return project && <SourceButton project={project} extractId={extractId} />
}

/** Workspaces read themselves again once the researcher goes back to them. */
const controller = { refresh: async () => undefined }

function SourceButton({ project, extractId }: { project: ProjectDetail; extractId: string }) {
  const navigate = useNavigate()
  const [error, setError] = useState<string>()
  const extract = recordIn(useAnnotations(project.id).value, extractId)
  const fail = useCallback((failure: unknown) => setError(friendlyError(failure)), [])
  const { openSource, dialog } = useOpenSource(project, { fail, controller }, (id) =>
    navigate(`/projects/${project.id}/transcript/${id}`),
  )
  if (!extract) return null
  return (
    <>
      <button
        type="button"
        className={buttons.button}
        onClick={() => openSource(extract, { autoPlay: false })}
      >
        Open source context
      </button>
      <Failure error={error} />
      {dialog}
    </>
  )
}
