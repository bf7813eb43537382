import { emptyLog, getDb } from '../store/database'
import { beginTitles } from '../store/earlierTitles'
import { forgetExportNames } from '../store/exports'
import { getTranscriptMeta, renameTranscript } from '../store/interviews'
import { renameJobs } from '../store/jobs'
import { refreshTitles } from '../store/refreshTitles'
import { refreshTrail } from '../store/titleInTrail'
import { refreshTitlesInSteps } from '../store/titlesInSteps'

/** The interview and what names it, or neither. Undo steps follow afterwards: there can be many. */
export function renameInterview(transcriptId: string, title: string): void {
  const earlier = getTranscriptMeta(transcriptId)?.title
  getDb().transaction(() => {
    renameTranscript(transcriptId, title)
    const interview = getTranscriptMeta(transcriptId)
    if (!interview) return
    if (earlier) renameJobs(transcriptId, earlier, interview.title ?? '')
    if (earlier !== interview.title) forgetExportNames(transcriptId)
    if (earlier && earlier !== interview.title) {
      beginTitles(interview.project_id, { id: transcriptId, title: earlier })
    }
    refreshTitles(interview.project_id)
  })()
  emptyLog()
  const renamed = getTranscriptMeta(transcriptId)
  if (!renamed || !earlier || earlier === renamed.title) return
  refreshTrail(renamed.project_id)
  refreshTitlesInSteps(renamed.project_id)
}
