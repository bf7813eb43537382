import { renameTranscriptReferences } from '../analysis/coding/renameTranscriptReferences'
import { getDb } from '../store/database'
import { getTranscriptMeta, renameTranscript } from '../store/interviews'

/** The interview and what names it, or neither. */
export const renameInterview = (transcriptId: string, title: string): void =>
  getDb().transaction(() => {
    renameTranscript(transcriptId, title)
    const interview = getTranscriptMeta(transcriptId)
    if (interview) renameTranscriptReferences(interview.project_id, transcriptId, title.trim())
  })()
