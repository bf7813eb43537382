import { emptyLog, getDb } from '../store/database'
import { beginTitles } from '../store/earlierTitles'
import { forgetExportNames } from '../store/exports'
import { getTranscriptMeta, renameTranscript } from '../store/interviews'
import { renameJobs } from '../store/jobs'
import { keepFiles } from '../store/keptFiles'
import { FILES_WITH_TITLES, refreshTitles } from '../store/refreshTitles'
import { refreshTrail } from '../store/titleInTrail'
import { refreshTitlesInSteps } from '../store/titlesInSteps'

/** The interview and what names it, or neither. Undo steps follow afterwards: there can be many. */
export function renameInterview(transcriptId: string, title: string): void {
  const before = getTranscriptMeta(transcriptId)
  const earlier = before?.title
  const rename = getDb().transaction(() => {
    renameTranscript(transcriptId, title)
    const interview = getTranscriptMeta(transcriptId)
    if (!interview) return
    if (earlier) renameJobs(transcriptId, earlier, interview.title ?? '')
    if (earlier !== interview.title) forgetExportNames(transcriptId)
    if (earlier && earlier !== interview.title) {
      beginTitles(interview.project_id, { id: transcriptId, title: earlier })
    }
    refreshTitles(interview.project_id)
  })
  const found = before ? keepFiles(before.project_id, FILES_WITH_TITLES) : []
  try {
    rename()
  } catch (error) {
    for (const { putBack } of found) putBack()
    throw error
  } finally {
    for (const { letGo } of found) letGo()
  }
  emptyLog()
  const renamed = getTranscriptMeta(transcriptId)
  if (!renamed || !earlier || earlier === renamed.title) return
  refreshTrail(renamed.project_id)
  refreshTitlesInSteps(renamed.project_id)
}
