import { getDb } from '../store/database'
import { getTranscriptMeta, renameTranscript } from '../store/interviews'
import { refreshTitles } from '../store/refreshTitles'
import { replaceEarlierTitle } from '../store/replaceEarlierTitle'

/** The interview and what names it, or neither. Undo steps follow afterwards: there can be many. */
export function renameInterview(transcriptId: string, title: string): void {
  const earlier = getTranscriptMeta(transcriptId)?.title
  getDb().transaction(() => {
    renameTranscript(transcriptId, title)
    const interview = getTranscriptMeta(transcriptId)
    if (interview) refreshTitles(interview.project_id)
  })()
  const renamed = getTranscriptMeta(transcriptId)
  if (!renamed || !earlier || earlier === renamed.title) return
  replaceEarlierTitle(renamed, earlier).catch((error) =>
    console.error('[kelpwick] An earlier title still stands in undo steps:', error),
  )
}
