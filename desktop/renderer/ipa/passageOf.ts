import type { StatementSpan } from '../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { OpenInterview } from './useInterview'

/** Words of a turn to be annotated, or all that was said in it. */
export function passageOf(
  { source }: Pick<OpenInterview, 'source'>,
  segment: TranscriptSegment,
  words?: StatementSpan,
) {
  const { start, end } = words ?? { start: 0, end: segment.text.length }
  const quote = segment.text.slice(start, end).trim()
  return { source, target: { segment, quote, quoteStart: start, quoteEnd: end, x: 0, y: 0 } }
}
