/*
 * Keeps the saved arrangements of statements for all interviews of a project in one file and
 * lists, saves, removes and re-keys them. Each operation reads the whole list, and those that
 * write put the whole list back, so entries of other interviews must be carried along. Saving and
 * removing open their own change, while re-keying expects to run inside one that its caller has
 * opened.
 */
import { remapArrangementStatement } from '../../../shared/ipa/arrangeStatements'
import {
  type ArrangementDraft,
  type CaseArrangement,
  EMPTY_ARRANGEMENTS,
} from '../../../shared/ipa/caseArrangements'
import { ARRANGEMENTS_FILE } from '../../../shared/study/analysisFileNames'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { arrangementsPath } from '../../store/analysisFolder'
import { change } from '../../store/change'
import { completeRecords } from '../../store/completeRecords'
import { listTranscripts } from '../../store/interviews'
import { parseOrNull, readIfThere } from '../../store/jsonFiles'
import { assertProject } from '../../store/projects'
import { type ChangingStudy, writeRecords } from '../../store/writeRecords'
import { checkArrangement, checkCanvas } from './checkArrangement'

/** Of all interviews, in the order of their first save. */
export function readArrangements(projectId: string): CaseArrangement[] {
  // No file yet means no arrangements. A file that can't be parsed gives null, which fails the
  // array check below instead of passing for an empty list that the next save would write over it.
  const text = readIfThere(arrangementsPath(projectId))
  const arrangements = text === null ? [] : parseOrNull(text)
  if (!Array.isArray(arrangements)) {
    throw new Error('The saved arrangements could not be read. The original file has been kept.')
  }
  // One invalid canvas refuses the whole list. An arrangement without a canvas passes.
  for (const arrangement of arrangements) checkCanvas(arrangement?.canvas)
  return completeRecords<CaseArrangement[]>(arrangements, EMPTY_ARRANGEMENTS)
}

const writeArrangements = (
  projectId: ChangingStudy,
  arrangements: readonly CaseArrangement[],
): void => writeRecords(projectId, ARRANGEMENTS_FILE, arrangements)

/** The interview of a case, if it still is in the study. */
export function assertCase(projectId: string, transcriptId: string): TranscriptMeta {
  assertProject(projectId)
  const interview = listTranscripts(projectId).find(({ id }) => id === transcriptId)
  if (!interview) throw new Error('This interview is no longer in the project.')
  return interview
}

export function listArrangements(projectId: string, transcriptId: string): CaseArrangement[] {
  assertCase(projectId, transcriptId)
  return readArrangements(projectId).filter((one) => one.transcript_id === transcriptId)
}

/** Saves of one arrangement under one name within 10 seconds are one step. */
export function saveArrangement(projectId: string, draft: ArrangementDraft): CaseArrangement {
  // The interview and the draft are both checked before anything is read or written, so a refused
  // save leaves the file as it was.
  assertCase(projectId, draft.transcript_id)
  checkArrangement(draft)
  const arrangements = readArrangements(projectId)
  // The id alone decides between replacing and adding. An id already stored under another
  // interview is refused, since replacing it would take the arrangement away from that case.
  const stored = arrangements.find(({ id }) => id === draft.id)
  if (stored && stored.transcript_id !== draft.transcript_id) {
    throw new Error('An arrangement belongs to one interview.')
  }
  const label = `Arrange statements: ${draft.name || 'Untitled arrangement'}`
  const saved = { ...draft, updated_at: new Date().toISOString() }
  // A known arrangement keeps its place and a new one goes to the end, which is what keeps the
  // list in the order of first saves.
  const all = stored
    ? arrangements.map((arrangement) => (arrangement === stored ? saved : arrangement))
    : [...arrangements, saved]
  change(projectId, label, [ARRANGEMENTS_FILE], (study) => writeArrangements(study, all), {
    joinsWithin: 10_000,
    // Those of other interviews often have the same name.
    meta: { arrangementId: draft.id },
  })
  return saved
}

export function removeArrangement(projectId: string, arrangementId: string): void {
  const arrangements = readArrangements(projectId)
  const others = arrangements.filter(({ id }) => id !== arrangementId)
  // An unknown id ends here, so no empty step is recorded.
  if (others.length === arrangements.length) return
  change(projectId, 'Remove saved arrangement', [ARRANGEMENTS_FILE], (study) =>
    writeArrangements(study, others),
  )
}

/** Statements that were kept in their turns are extracts now: arrangements follow their new keys. */
export function remapSavedStatements(
  projectId: ChangingStudy,
  transcriptId: string,
  newKeys: readonly (readonly [from: string, to: string])[],
): void {
  // The pairs are applied in turn, each to the result of the one before, so their order counts:
  // with a to b and then b to c, the second pair meets what the first has already renamed.
  const remap = (arrangement: CaseArrangement) =>
    newKeys.reduce((now, [from, to]) => remapArrangementStatement(now, from, to), arrangement)
  writeArrangements(
    projectId,
    readArrangements(projectId).map((arrangement) =>
      arrangement.transcript_id === transcriptId ? remap(arrangement) : arrangement,
    ),
  )
}
