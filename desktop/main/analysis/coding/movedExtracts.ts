import type { Annotation } from '../../../shared/coding/annotations'
import { type StatementSpan, savedSpan } from '../../../shared/coding/statementSpan'
import { byId } from '../../../shared/plain/byId'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { findPassage, sourceOf } from './sourceEvidence'
import { wordFollower } from './wordFollower'

type Extract = Readonly<Annotation>

/**
 * A study's extracts as they are once an interview is changed; none when all of them can stay as they are.
 * "Yes." is said a hundred times: however turns are split and joined, each stays with whoever said it. An
 * extract whose own words were corrected only stays with its turn. All keep to their turn's line and speaker.
 */
export function movedExtracts(
  extracts: readonly Extract[],
  transcriptId: string,
  readBefore: () => TranscriptDocument | null,
  after: TranscriptDocument,
): readonly Extract[] | undefined {
  const turns = byId(after.segments)
  const isAstray = (extract: Extract) => {
    const turn = turns.get(extract.segment_id ?? '')
    return extract.transcript_id === transcriptId && !(turn && isSurelyIn(turn, extract))
  }
  const astray = new Set(extracts.filter(isAstray))
  // Most saves leave every extract where it is, and do without reading the interview.
  const before = astray.size > 0 && readBefore()
  const move = before && extractMover(before, after)
  const moved = extracts.map((extract) => {
    if (extract.transcript_id !== transcriptId) return extract
    const placed = move && astray.has(extract) ? move(extract) : extract
    return asInTurn(placed, turns.get(placed.segment_id ?? ''))
  })
  return moved.every((extract, index) => extract === extracts[index]) ? undefined : moved
}

/** Where the turn says the same words twice, those at the saved place may be the others by now: "Oh, no, no, no." */
const isSurelyIn = ({ text }: TranscriptSegment, extract: Extract): boolean =>
  savedSpan(extract, text) !== undefined &&
  text.indexOf(extract.quote) === text.lastIndexOf(extract.quote)

/** Lists show both without reading the interview. */
function asInTurn(extract: Extract, turn: TranscriptSegment | undefined): Extract {
  if (!turn) return extract
  const { line_number, speaker } = turn
  const isSame = extract.line_number === line_number && extract.speaker === speaker
  return isSame ? extract : { ...extract, line_number, speaker }
}

/** Answers the extract itself when it is found without being told where. */
function extractMover(before: TranscriptDocument, after: TranscriptDocument) {
  const [then, now] = [sourceOf(before), sourceOf(after)]
  const [turnsThen, turnsNow] = [byId(before.segments), byId(after.segments)]
  // Made at the first use: it goes through both interviews, and words that were lost before don't need it.
  let follower: ReturnType<typeof wordFollower> | undefined
  const follow = (turn: TranscriptSegment, span: StatementSpan) => {
    follower ??= wordFollower(before.segments, after.segments)
    return follower(turn, span)
  }

  /** The turn itself, or the one above that it was joined to. */
  function heirOf(turn: TranscriptSegment): TranscriptSegment | undefined {
    const above = before.segments.slice(0, before.segments.indexOf(turn) + 1)
    return turnsNow.get(above.findLast(({ id }) => turnsNow.has(id))?.id ?? '')
  }

  return (extract: Extract): Extract => {
    const { segment_id = '', quote } = extract
    // Saved a moment ago, from what is only now being stored.
    if (turnsNow.has(segment_id) && !turnsThen.has(segment_id)) return extract
    const found = findPassage(then, extract, withoutTimes)
    const place = found?.span && follow(found.turn, found.span)
    if (place?.turn.text.startsWith(quote, place.start)) {
      const { turn, start } = place
      const isFound =
        turn.id === segment_id && findPassage(now, extract, withoutTimes)?.span?.start === start
      if (isFound) return extract
      return { ...extract, ...linkTo(turn), quote_start: start, quote_end: start + quote.length }
    }
    const own = segment_id ? turnsThen.get(segment_id) : found?.turn
    const heir = own && heirOf(own)
    return heir && heir.id !== segment_id ? { ...extract, ...linkTo(heir) } : extract
  }
}

const withoutTimes = () => []
const linkTo = ({ id, line_number }: TranscriptSegment) => ({ segment_id: id, line_number })
