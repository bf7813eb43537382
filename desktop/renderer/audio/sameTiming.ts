import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'

type Doc = TranscriptDocument | null | undefined

const TIMED_BY = ['id', 'line_number', 'speaker', 'text', 'words', 'start', 'end'] as const

const isSameTurn = (first: TranscriptSegment, second?: TranscriptSegment) =>
  first === second || TIMED_BY.every((field) => first[field] === second?.[field])

/** Whether a player shows the same for both documents, so that a change of notes need not redraw it. */
export function sameTiming(first: Doc, second: Doc): boolean {
  if (first === second) return true
  if (!first || !second) return false
  return (
    first.participant_pseudonym === second.participant_pseudonym &&
    first.audio_file === second.audio_file &&
    first.segments.length === second.segments.length &&
    first.segments.every((turn, index) => isSameTurn(turn, second.segments[index]))
  )
}
