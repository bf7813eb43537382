import type { ExportTranscript } from '../../shared/export/documentPayloads'
import {
  applyToSpeakers,
  type ListedName,
  pseudonymsOutOfStep,
  unpseudonymisedLines,
} from '../../shared/pseudonyms/pseudonymise'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { namesToReplace } from '../analysis/coding/exportAnnotations'
import { enrichTranscriptForExport } from '../analysis/ipa/enrichTranscriptForExport'
import { refuseWithWay, toPseudonyms } from '../requests/refuseWithWay'
import { setTranscriptPseudonymised } from '../store/interviews'
import { loadTranscript, saveTranscript } from '../store/transcriptDocuments'

/** One interview as its documents show it. */
export interface PreparedTranscript {
  document: ExportTranscript
  /** The study's list, when the document has pseudonyms: whatever else is said in it goes through the same. */
  names?: readonly ListedName[]
}

/**
 * Reads an interview for a document, or refuses it when pseudonyms are asked for and not in place. Only what
 * leads to a file (`commit`) writes: a preview changes nothing.
 */
export function preparedTranscript(
  projectId: string,
  transcriptId: string,
  anonymised: boolean,
  commit: boolean,
): PreparedTranscript {
  const stored = loadTranscript(projectId, transcriptId)
  if (!anonymised) return { document: enrichTranscriptForExport(projectId, transcriptId, stored) }
  const names = namesToReplace(projectId)
  const problem = pseudonymProblem(stored, names)
  if (problem && commit) setTranscriptPseudonymised(transcriptId, false)
  if (problem) refuseWithWay(problem, toPseudonyms(transcriptId))
  const document = withSpeakers(stored, names)
  if (commit && document !== stored) saveTranscript(projectId, transcriptId, document)
  return { document: enrichTranscriptForExport(projectId, transcriptId, document, names), names }
}

/** Interviews from before speakers had pseudonyms get them now. */
const withSpeakers = (document: TranscriptDocument, names: readonly ListedName[]) =>
  document.segments.some(({ anonymised_speaker }) => anonymised_speaker === undefined)
    ? applyToSpeakers(document, names)
    : document

const OUT_OF_STEP =
  'The list of names has changed since this interview was pseudonymised. Open Pseudonyms and apply pseudonymisation again before exporting with pseudonyms.'

const MOST_LINES_NAMED = 8

/** Why an interview can't leave with pseudonyms yet; nothing when every turn has its words as the list makes them. */
export function pseudonymProblem(
  document: TranscriptDocument,
  names: readonly ListedName[],
): string | undefined {
  const lines = unpseudonymisedLines(document)
  if (lines.length === 0) return pseudonymsOutOfStep(document, names) ? OUT_OF_STEP : undefined
  const spoken = document.segments.filter(({ text }) => text)
  if (lines.length >= spoken.length) {
    return 'This interview has not been pseudonymised yet. Open Pseudonyms and apply pseudonymisation to it first.'
  }
  const named = lines.slice(0, MOST_LINES_NAMED).join(', ')
  const [which, were] =
    lines.length === 1
      ? [`Line ${named}`, 'was']
      : [`Lines ${named}${lines.length > MOST_LINES_NAMED ? '…' : ''}`, 'were']
  return `${which} ${were} edited after pseudonymisation. Open Pseudonyms and apply pseudonymisation again before exporting with pseudonyms.`
}
