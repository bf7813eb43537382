import { useParams } from 'react-router'
import { ProcessingSession } from './ProcessingSession'

/** The page of one background job. Another job starts it afresh. */
export function Processing() {
  const { projectId = '', jobId = '' } = useParams()
  return <ProcessingSession key={`${projectId}:${jobId}`} projectId={projectId} jobId={jobId} />
}
