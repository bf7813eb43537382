import { setImmediate } from 'node:timers/promises'
import { analysisFile } from './analysisFiles'
import { emptyLog } from './database'
import { beginTitles, endTitles, isLatestRound } from './earlierTitles'
import {
  type HistoryFileSnapshot,
  readEntry,
  readIndex,
  readSummary,
  writeEntry,
} from './historySteps'
import { isRecord, parseOrNull } from './jsonFiles'
import { logFailure } from './logFailure'
import { getProjectMeta } from './projects'
import { frameworkAsNow, type TitledRecord, titledAsNow } from './refreshTitles'
import { trailAsNow } from './titleInTrail'

/**
 * Gives undo steps the titles that a study and its interviews have now, since an earlier one can be a real name. Nobody
 * waits for that: there can be many.
 */
export function refreshTitlesInSteps(projectId: string): void {
  refreshSteps(projectId).catch((error) => {
    // The application has ended meanwhile, and its next start goes on.
    logFailure('An earlier title still stands in undo steps', error)
  })
}

/** The newest step first. Others are answered between two. */
async function refreshSteps(projectId: string): Promise<void> {
  const note = beginTitles(projectId)
  const isLatest = () => isLatestRound(projectId, note)
  const { live, undone } = readIndex(projectId)
  for (const stepId of [...live, ...undone].reverse()) {
    if (!isLatest()) return
    if (readSummary(projectId, stepId)?.files.some(refresherOf)) refreshStep(projectId, stepId)
    await setImmediate()
  }
  if (!isLatest()) return
  endTitles(projectId)
  emptyLog()
}

/** Puts the titles of now into the text of a file; none for files without any. */
function refresherOf(file: string): ((projectId: string, text: string) => string) | undefined {
  if (file.startsWith('transcripts/')) return withStudyTitle
  const { titles } = analysisFile(file)
  if (titles === 'in records') return withInterviewTitles
  if (titles === 'in writing') return frameworkAsNow
  if (titles === 'in lines') return trailAsNow
  return undefined
}

function refreshStep(projectId: string, stepId: string): void {
  const entry = readEntry(projectId, stepId)
  if (!entry) return
  const files = entry.files.map((file): HistoryFileSnapshot => {
    const refresh = refresherOf(file.rel)
    if (!refresh) return file
    const before = file.before && refresh(projectId, file.before)
    const after = file.after && refresh(projectId, file.after)
    return before === file.before && after === file.after ? file : { ...file, before, after }
  })
  if (files.some((file, index) => file !== entry.files[index])) {
    writeEntry(projectId, { ...entry, files })
  }
}

/** Stands near the beginning of an interview's document, and nowhere else in it. */
const STUDY_TITLE = /"project_title":\s*"(?:[^"\\]|\\.)*"/

function withStudyTitle(projectId: string, text: string): string {
  const { title } = getProjectMeta(projectId)
  return text.replace(STUDY_TITLE, () => `"project_title": ${JSON.stringify(title)}`)
}

/** The text itself where nothing changes, or where it can't be read. */
function withInterviewTitles(projectId: string, text: string): string {
  const stored = parseOrNull(text)
  if (!Array.isArray(stored) || !stored.every(isRecord)) return text
  const records = stored as unknown as TitledRecord[]
  const changed = records.map(titledAsNow(projectId))
  const isSame = changed.every((record, index) => record === records[index])
  return isSame ? text : JSON.stringify(changed, null, 2)
}
