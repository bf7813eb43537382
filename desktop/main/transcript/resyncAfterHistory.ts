import type { HistoryStep } from '../../shared/study/projectHistory'
import { retitle } from '../projects/renameStudy'
import {
  listTranscripts,
  setTranscriptDiarized,
  setTranscriptPseudonymised,
} from '../store/interviews'
import { logFailure } from '../store/logFailure'
import { getProjectMeta } from '../store/projects'
import { FILES_WITH_TITLES, refreshTitles } from '../store/refreshTitles'
import { refreshTrail } from '../store/titleInTrail'
import { loadTranscript, syncTranscriptMirrors } from '../store/transcriptDocuments'
import { identified } from './identificationWatch'

/** What an undone or redone step changed in interviews, the database has to follow. */
export function resyncAfterHistory(
  projectId: string,
  step: HistoryStep | null,
  direction: 'undo' | 'redo',
): void {
  // By file, not by the id in the step: studies duplicated by earlier versions still name the first study's interviews.
  const touched = listTranscripts(projectId).filter(({ json_path }) =>
    step?.files.includes(json_path),
  )
  for (const { id } of touched) {
    resync(projectId, id)
    if (step?.meta?.kind !== 'identify-speakers') continue
    setTranscriptDiarized(id, direction === 'redo' || step.meta.diarizedBefore === true)
    identified.delete(id)
  }
  if (FILES_WITH_TITLES.some((file) => step?.files.includes(file))) keepTitles(projectId)
}

/** Extracts come back with the title that their interview had, which may have been a real name. */
function keepTitles(projectId: string): void {
  refreshTrail(projectId)
  try {
    refreshTitles(projectId)
  } catch (error) {
    logFailure('Could not set the titles of interviews after undo', error)
  }
}

function resync(projectId: string, transcriptId: string): void {
  try {
    const document = loadTranscript(projectId, transcriptId)
    // It may have been pseudonymised with an earlier list of names, so the mark has to be earned again.
    setTranscriptPseudonymised(transcriptId, false)
    syncTranscriptMirrors(transcriptId, document)
    // The step may be from before the study was renamed, which can have been done to hide a name.
    const { title } = getProjectMeta(projectId)
    if (document.project_title !== title) retitle(projectId, transcriptId, title)
  } catch (error) {
    logFailure('Could not re-read a transcript after undo', error)
  }
}
