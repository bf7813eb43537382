import { type NewAnnotation, PLAIN_EXTRACT } from '../../../shared/coding/annotations'
import { knownTime } from '../../../shared/coding/knownTime'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'

/** A plain extract of some words of a turn, not stored yet. */
export const newExtract = (
  interview: TranscriptMeta,
  document: TranscriptDocument,
  turn: TranscriptSegment,
  { start, end }: StatementSpan,
): NewAnnotation => ({
  project_id: interview.project_id,
  transcript_id: interview.id,
  transcript_title: interview.title ?? '',
  participant_pseudonym: document.participant_pseudonym,
  segment_id: turn.id,
  line_number: turn.line_number,
  timestamp: knownTime(interview, formatTimestamp(turn.start)),
  speaker: turn.speaker,
  quote: turn.text.slice(start, end),
  quote_start: start,
  quote_end: end,
  source: interview.json_path,
  ...PLAIN_EXTRACT,
})
