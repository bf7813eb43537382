import { quotePlayback } from '../audio/quotePlayback'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import type { Annotation } from './annotations'
import type { StatementSpan } from './statementSpan'

/** An extract on a turn. Without a span its words are no longer there, or there more than once. */
export interface TurnPassage {
  extract: Annotation
  span?: StatementSpan
}

/** Extracts by the id of the turn that they stand on, in the order given. */
export function passagesByTurn(
  extracts: readonly Annotation[],
  /** From `turnFinder`. */
  turnOf: (extract: Annotation) => TranscriptSegment | undefined,
): Record<string, TurnPassage[]> {
  const passages: Record<string, TurnPassage[]> = {}
  for (const extract of extracts) {
    const turn = turnOf(extract)
    if (!turn) continue
    passages[turn.id] ??= []
    passages[turn.id]?.push({ extract, span: quotePlayback(turn, extract, []).span })
  }
  return passages
}

/** What is coded in an interview. */
export const codedIn = (extracts: readonly Annotation[], transcriptId: string): Annotation[] =>
  extracts.filter(
    ({ transcript_id, code_ids }) => transcript_id === transcriptId && code_ids.length > 0,
  )

/** Where an interview's voice is marked: who is addressed, a shift in tense. */
export const voiceMarksIn = (extracts: readonly Annotation[], transcriptId: string): Annotation[] =>
  extracts.filter(
    ({ transcript_id, note_kind, note_text }) =>
      transcript_id === transcriptId && note_kind === 'voice' && note_text.trim() !== '',
  )
