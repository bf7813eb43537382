import { remapArrangementStatement } from '../../../shared/ipa/arrangeStatements'
import type { ArrangementDraft, CaseArrangement } from '../../../shared/ipa/caseArrangements'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { ARRANGEMENTS_FILE, arrangementsPath } from '../../store/analysisFolder'
import { recordChange, recordChangeCoalesced } from '../../store/history'
import { listTranscripts } from '../../store/interviews'
import { parseOrNull, readIfThere, writeJson } from '../../store/jsonFiles'
import { assertProject } from '../../store/projects'
import { checkArrangement, checkCanvas } from './checkArrangement'

/** Of all interviews, in the order of their first save. */
export function readArrangements(projectId: string): CaseArrangement[] {
  const text = readIfThere(arrangementsPath(projectId))
  const arrangements = text === null ? [] : parseOrNull(text)
  if (!Array.isArray(arrangements)) {
    throw new Error('The saved arrangements could not be read. The original file has been kept.')
  }
  for (const arrangement of arrangements) checkCanvas(arrangement?.canvas)
  return arrangements
}

const writeArrangements = (projectId: string, arrangements: readonly CaseArrangement[]): void =>
  writeJson(arrangementsPath(projectId), arrangements)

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

/** Saves under one name within 10 seconds are one step. */
export function saveArrangement(projectId: string, draft: ArrangementDraft): CaseArrangement {
  assertCase(projectId, draft.transcript_id)
  checkArrangement(draft)
  const arrangements = readArrangements(projectId)
  const stored = arrangements.find(({ id }) => id === draft.id)
  if (stored && stored.transcript_id !== draft.transcript_id) {
    throw new Error('An arrangement belongs to one interview.')
  }
  const label = `Arrange statements: ${draft.name || 'Untitled arrangement'}`
  recordChangeCoalesced(projectId, label, [ARRANGEMENTS_FILE], 10_000)
  const saved = { ...draft, updated_at: new Date().toISOString() }
  writeArrangements(
    projectId,
    stored
      ? arrangements.map((arrangement) => (arrangement === stored ? saved : arrangement))
      : [...arrangements, saved],
  )
  return saved
}

export function removeArrangement(projectId: string, arrangementId: string): void {
  const arrangements = readArrangements(projectId)
  const others = arrangements.filter(({ id }) => id !== arrangementId)
  if (others.length === arrangements.length) return
  recordChange(projectId, 'Remove saved arrangement', [ARRANGEMENTS_FILE])
  writeArrangements(projectId, others)
}

/** Statements that were kept in their turns are extracts now: arrangements follow their new keys. */
export function remapSavedStatements(
  projectId: string,
  transcriptId: string,
  newKeys: readonly (readonly [from: string, to: string])[],
): void {
  const remap = (arrangement: CaseArrangement) =>
    newKeys.reduce((now, [from, to]) => remapArrangementStatement(now, from, to), arrangement)
  writeArrangements(
    projectId,
    readArrangements(projectId).map((arrangement) =>
      arrangement.transcript_id === transcriptId ? remap(arrangement) : arrangement,
    ),
  )
}
