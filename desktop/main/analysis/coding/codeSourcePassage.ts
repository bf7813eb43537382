import type {
  Annotation,
  NewAnnotation,
  PassageCodeInput,
} from '../../../shared/coding/annotations'
import { ANNOTATIONS_FILE, CODEBOOK_FILE } from '../../../shared/study/analysisFileNames'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { change } from '../../store/change'
import { listTranscripts } from '../../store/interviews'
import { findByName } from '../../store/newName'
import { sharedTranscript } from '../../store/transcriptDocuments'
import { addAnnotation, listAnnotations, updateAnnotation } from './annotations'
import { addCode, listCodes } from './codes'
import { newExtract } from './newExtract'
import { findPassage, sourceOf } from './sourceEvidence'

/**
 * Applies a code to words selected in a turn, or marks how they are spoken. Selecting the same words
 * again finds the extract they already have. A refusal comes before anything is recorded.
 */
export function codeSourcePassage(projectId: string, input: PassageCodeInput): Annotation {
  const selection = readSelection(projectId, input)
  return input.noteKind
    ? markVoice(projectId, selection, input)
    : applyCode(projectId, selection, input)
}

interface Selection {
  interview: TranscriptMeta
  document: TranscriptDocument
  turn: TranscriptSegment
  start: number
  end: number
}

function readSelection(projectId: string, input: PassageCodeInput): Selection {
  const { transcriptId, segmentId, start, end, words } = input
  const interview = listTranscripts(projectId).find(({ id }) => id === transcriptId)
  if (!interview) throw new Error('The source interview is no longer in this study.')
  const document = sharedTranscript(projectId, transcriptId)
  const turn = document.segments.find(({ id }) => id === segmentId)
  const isPassage = Number.isInteger(start) && Number.isInteger(end) && 0 <= start && start < end
  const isCurrent = words === undefined || turn?.text.slice(start, end) === words
  if (!turn || !isPassage || end > turn.text.length || !isCurrent) {
    throw new Error('Select a passage in the current transcript before coding.')
  }
  return { interview, document, turn, start, end }
}

function markVoice(projectId: string, selection: Selection, input: PassageCodeInput): Annotation {
  if (input.noteKind !== 'voice') {
    throw new Error('That kind of note is not available on a source passage.')
  }
  if (input.codeId) throw new Error('A voice mark carries a note, not a code.')
  const note_text = input.name?.trim()
  if (!note_text) throw new Error('Write a short note about the voice in this passage.')
  const extract: NewAnnotation = { ...selectedExtract(selection), note_kind: 'voice', note_text }
  const known = findSame(projectId, selection, extract)
  if (known?.note_text === note_text) return known
  return change(projectId, 'Mark the voice in a passage', [ANNOTATIONS_FILE], (study) =>
    known
      ? updateAnnotation(study, known.id, { ...known, note_text })
      : addAnnotation(study, extract),
  )
}

function applyCode(projectId: string, selection: Selection, input: PassageCodeInput): Annotation {
  const { codeId, color = '' } = input
  const name = input.name?.trim() ?? ''
  const codes = listCodes(projectId)
  const code = codeId ? codes.find(({ id }) => id === codeId) : findByName(codes, name)
  if (!code && (codeId || !name)) throw new Error('Choose a code or write a new code label.')
  const extract = selectedExtract(selection)
  const known = findSame(projectId, selection, extract)
  if (known && code && known.code_ids.includes(code.id)) return known
  const isColour = /^#[\da-f]{6}$/i.test(color)
  return change(projectId, 'Code source passage', [ANNOTATIONS_FILE, CODEBOOK_FILE], (study) => {
    const { id } = code ?? addCode(study, { name, ...(isColour && { color }) })
    return known
      ? updateAnnotation(study, known.id, { ...known, code_ids: [...known.code_ids, id] })
      : addAnnotation(study, { ...extract, code_ids: [id] })
  })
}

/** Of the selected words, without the white space around them. */
function selectedExtract({ interview, document, turn, start, end }: Selection): NewAnnotation {
  const selected = turn.text.slice(start, end)
  const words = selected.trim()
  if (!words) throw new Error('Select words to code.')
  const first = start + selected.indexOf(words)
  return newExtract(interview, document, turn, { start: first, end: first + words.length })
}

/**
 * The extract of the same kind that already holds exactly these words, with their place as it is now: a correction
 * further up in the turn moves them, and what is stored only tells where they stood.
 */
function findSame(
  projectId: string,
  { document, turn }: Selection,
  extract: NewAnnotation,
): Annotation | undefined {
  const { quote_start, quote_end } = extract
  const source = sourceOf(document)
  const standsHere = (annotation: Annotation) => {
    const found = findPassage(source, annotation)
    return found?.turn === turn && found.span?.start === quote_start
  }
  const same = listAnnotations(projectId).find(
    (annotation) =>
      annotation.transcript_id === extract.transcript_id &&
      annotation.note_kind === extract.note_kind &&
      annotation.quote === extract.quote &&
      standsHere(annotation),
  )
  return same && { ...same, quote_start, quote_end }
}
