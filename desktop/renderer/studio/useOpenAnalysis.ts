import { useNavigate } from 'react-router'
import { requestStudioOpen } from './studioRequest'

/** Leads to the studio of a project, at one of its interviews. */
export function useOpenAnalysis(projectId: string): (transcriptId: string) => void {
  const navigate = useNavigate()
  return (transcriptId) => {
    requestStudioOpen(projectId, { caseId: transcriptId, destination: 'annotate' })
    navigate(`/projects/${projectId}/studio`)
  }
}
