import { quotePlayback } from '../../shared/audio/quotePlayback'
import type { Annotation } from '../../shared/coding/annotations'
import { statementColor, statementFill } from '../../shared/coding/statementColors'
import { turnFinder } from '../../shared/coding/turnFinder'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from './hasPassageTiming'

/** A statement or a coded passage, where it is heard in the recording. */
export interface AudioMark {
  id: string
  /** Seconds. */
  time: number
  kind: 'statement' | 'extract'
  quote: string
  /** A little of what was said before the quote. */
  before: string
  /** The statement, or the names of the codes. */
  label: string
  fill: string
  marker: string
  /** For a mark that is coloured by its codes. */
  colours?: readonly string[]
  /** Several codes at once behind the quote, in place of `fill`. */
  bands?: string
}

type Names = ReadonlyMap<string, string>

/** The marks of one interview in the order in which they are heard. Without names of codes, only statements. */
export function buildAudioMarks(
  annotations: readonly Annotation[],
  transcriptId: string,
  doc: TranscriptDocument | null | undefined,
  codeNames: Names = new Map(),
): AudioMark[] {
  if (!doc) return []
  const findTurn = turnFinder(doc.segments)
  return annotations
    .flatMap((annotation) => {
      if (annotation.transcript_id !== transcriptId) return []
      const turn = findTurn(annotation)
      return (turn && markIn(turn, annotation, codeNames)) ?? []
    })
    .sort((first, second) => first.time - second.time)
}

function markIn(
  turn: TranscriptSegment,
  annotation: Annotation,
  codeNames: Names,
): AudioMark | undefined {
  const quote = annotation.quote.trim()
  const statement = annotation.note_kind === 'experiential' ? annotation.note_text.trim() : ''
  const codes = annotation.code_ids.flatMap((id) => codeNames.get(id) ?? [])
  if (!quote || !(statement || codes.length) || !hasPassageTiming(turn)) return undefined
  const { span, start, timing } = quotePlayback(turn, annotation)
  if (!span) return undefined
  const kind = statement ? 'statement' : 'extract'
  const share = span.start / Math.max(1, turn.text.length)
  return {
    id: `${kind}:${annotation.id}`,
    // Without a time of its own, a quote is heard as far into the turn as it stands in the text.
    time: timing === 'passage' ? turn.start + (turn.end - turn.start) * share : start,
    kind,
    quote,
    before: contextBefore(turn.text, span.start),
    label: statement || codes.join(' · '),
    fill: statementFill(annotation.color),
    marker: statementMarker(annotation.color),
  }
}

/** What leads up to a place in a text, from the start of a word where one begins in time. */
export function contextBefore(text: string, offset: number, length = 72): string {
  const start = Math.max(0, offset - length)
  const piece = text.slice(start, Math.max(0, offset))
  const space = piece.indexOf(' ')
  const fromWord = space < piece.length - 1 ? piece.slice(space + 1) : piece
  return (start > 0 ? `…${fromWord}` : piece).replace(/\s+/g, ' ')
}

/** The colour of the line or dot beside words that are filled with this colour. */
export const statementMarker = (colour?: string | null): string =>
  statementColor(colour)?.dot ?? `color-mix(in srgb, ${statementFill(colour)} 65%, var(--ink))`
