import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { getTranscriptMeta } from '../store/interviews'

export function ownInterview(projectId: string, transcriptId: string): TranscriptMeta {
  const interview = getTranscriptMeta(transcriptId)
  if (interview?.project_id !== projectId) throw new Error('Transcript not found.')
  return interview
}
