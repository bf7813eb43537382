import { renameTranscriptReferences } from '../analysis/renameTranscriptReferences'
import { getTranscriptMeta, renameTranscript } from '../store/interviews'

export function renameInterview(transcriptId: string, title: string): void {
  renameTranscript(transcriptId, title)
  const interview = getTranscriptMeta(transcriptId)
  if (interview) renameTranscriptReferences(interview.project_id, transcriptId, title.trim())
}
