import type { Annotation } from '../../shared/coding/annotations'
import { isNoteKind, NOTE_FIELDS } from '../../shared/coding/noteFields'
import { lineBlocks } from '../../shared/ipa/noteField'
import { extractsByTurn } from '../../shared/ipa/turnExtracts'
import { appendNoteLine } from '../../shared/notes/appendNoteLine'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { listAnnotations } from '../analysis/coding/annotations'
import { logFailure } from '../store/logFailure'
import { saveTranscript } from '../store/transcriptDocuments'

/** Interviews that were looked through since the application began. */
const complete = new Set<string>()

/**
 * Notes that are saved with their words also stand as lines of their turn. Earlier versions lost the line of one that was
 * saved together with a statement: it is written there again. Once, as lines can also be gone because somebody writes
 * them anew.
 */
export function withLostNotes(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
): TranscriptDocument {
  if (complete.has(transcriptId)) return document
  complete.add(transcriptId)
  try {
    const whole = withLines(projectId, transcriptId, document)
    if (whole !== document) saveTranscript(projectId, transcriptId, whole)
    return whole
  } catch (error) {
    logFailure(`The notes of interview ${transcriptId} could not be looked through`, error)
    return document
  }
}

function withLines(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
): TranscriptDocument {
  const extracts = extractsByTurn(listAnnotations(projectId), transcriptId, document.segments)
  const segments = document.segments.map((turn) => (extracts[turn.id] ?? []).reduce(withLine, turn))
  const isWhole = segments.every((turn, index) => turn === document.segments[index])
  return isWhole ? document : { ...document, segments }
}

function withLine(turn: TranscriptSegment, { note_kind, note_text }: Annotation) {
  if (!isNoteKind(note_kind)) return turn
  const [field, text] = [NOTE_FIELDS[note_kind], note_text.trim()]
  const lines = turn[field] ?? ''
  if (!text || lineBlocks(lines, text).length > 0) return turn
  return { ...turn, [field]: appendNoteLine(lines, text) }
}
