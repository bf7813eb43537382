import { getDb } from '../store/database'
import { getTranscriptMeta, renameTranscript } from '../store/interviews'
import { refreshTitles } from '../store/refreshTitles'

/** The interview and what names it, or neither. */
export const renameInterview = (transcriptId: string, title: string): void =>
  getDb().transaction(() => {
    renameTranscript(transcriptId, title)
    const interview = getTranscriptMeta(transcriptId)
    if (interview) refreshTitles(interview.project_id)
  })()
