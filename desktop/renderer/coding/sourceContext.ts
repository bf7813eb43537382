import { type PlaybackPoint, quotePlayback } from '../../shared/audio/quotePlayback'
import type { Annotation } from '../../shared/coding/annotations'
import type { CaseStatement } from '../../shared/ipa/caseStatements'
import { clamp } from '../../shared/plain/clamp'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../audio/hasPassageTiming'

/** What a quotation's source is shown from. */
export interface SourceContextRequest {
  transcriptId: string
  /** The interview as it is stored now. */
  doc: TranscriptDocument
  /** Its recording, if it has one. */
  audioId?: string | null
  /** Plays the quotation as soon as it is shown. */
  autoPlay?: boolean
  statement: CaseStatement
}

export interface SourceContext {
  /** The record that links the words to their turn. A statement that only its turn keeps has none. */
  annotation?: Annotation
  /** The turn that holds the words or, once that is gone, what stands in its place. None without any turns. */
  turn?: TranscriptSegment
  /** That turn with up to two on either side. */
  around: readonly TranscriptSegment[]
  /** None once the turn is gone. */
  playback?: PlaybackPoint
  /** Whether the turn can be played. */
  isTimed: boolean
}

/** Turns shown before and after the quotation's own. */
const AROUND = 2

/** Where the words of a source stand. After a repair, its link counts instead of the one that was opened. */
export function sourceContext(
  { transcriptId, doc, audioId, statement }: SourceContextRequest,
  annotations: readonly Annotation[],
  relinked?: Annotation,
): SourceContext {
  const id = statement.annotation_id ?? statement.key
  const annotation =
    relinked ?? annotations.find((one) => one.transcript_id === transcriptId && one.id === id)
  const { segments } = doc
  const segmentId = (relinked ?? statement).segment_id
  const saved = segments.findIndex((turn) => turn.id === segmentId)
  const at = saved >= 0 ? saved : clamp(statement.line - 1, 0, Math.max(0, segments.length - 1))
  const turn = segments[at]
  return {
    annotation,
    turn,
    around: segments.slice(Math.max(0, at - AROUND), at + AROUND + 1),
    playback: turn && saved >= 0 ? quotePlayback(turn, annotation ?? statement) : undefined,
    isTimed: Boolean(audioId && turn && hasPassageTiming(turn)),
  }
}

const TIMING_NOTES: Record<PlaybackPoint['timing'], string> = {
  word: '',
  approximate: 'The quotation starts at an approximate word timing. Check it against the audio.',
  passage:
    'Word timing is unavailable for this quotation. Playback starts at the beginning of the passage.',
  ambiguous:
    'This quotation appears more than once and its saved position needs review. Playback starts at the beginning of the passage.',
  missing: 'The quoted words could not be found in this passage. Review the source link.',
}

/** What is to be known before one trusts the place that is shown or played. */
export function timingNote({ playback, isTimed }: SourceContext): string {
  if (!playback) {
    return 'The saved passage was removed. Select the replacement words below to repair its link.'
  }
  return isTimed || !playback.span ? TIMING_NOTES[playback.timing] : ''
}
