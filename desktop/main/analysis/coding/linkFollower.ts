import type { Annotation } from '../../../shared/coding/annotations'
import { correctionsOf } from '../../../shared/coding/corrections'
import { emptiedPlace, resolveStatementSpan } from '../../../shared/coding/statementSpan'
import { partBelow } from '../../../shared/coding/turnFinder'
import { byId } from '../../../shared/plain/byId'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { findPassage, sourceOf, withoutTimes } from './sourceEvidence'
import { type Place, wordFollower } from './wordFollower'

/** What leads from something written about an interview to the words that it is about. */
export type SourceLink = Pick<
  Annotation,
  'segment_id' | 'line_number' | 'quote' | 'quote_start' | 'quote_end'
>

/**
 * Follows links from an interview as it was to what it says now. Words that a split has cut get several links. The link
 * itself is answered when it leads there as it is, and when its words are gone, unless their turn is gone too.
 */
export function linkFollower(
  before: TranscriptDocument,
  after: TranscriptDocument,
): (link: SourceLink) => SourceLink[] {
  const then = sourceOf(before)
  const [turnsThen, turnsNow] = [byId(before.segments), byId(after.segments)]
  const follow = wordFollower(before.segments, after.segments)

  /** The turn itself, or the one above that it was joined to. */
  function heirOf(turn: TranscriptSegment): TranscriptSegment | undefined {
    const above = before.segments.slice(0, before.segments.indexOf(turn) + 1)
    return turnsNow.get(above.findLast(({ id }) => turnsNow.has(id))?.id ?? '')
  }

  /** Where words that were cut out of their turn were put in again, all at once: others may say the same one day. */
  function movedFrom(own: TranscriptSegment, quote: string): Place | undefined {
    const hasWords = ({ text }: { text: string }) => text.includes(quote)
    const [turn, another] = /\s/.test(quote) ? after.segments.filter(hasWords) : []
    if (!turn || another) return undefined
    if (before.segments.some((other) => other !== own && hasWords(other))) return undefined
    const putIn = correctionsOf(turnsThen.get(turn.id)?.text ?? '', turn.text)
    const span = resolveStatementSpan({ quote }, turn.text)
    return span && putIn.some(hasWords) ? { turn, ...span } : undefined
  }

  function leadsTo(link: SourceLink, { turn, start, end }: Place): boolean {
    const isSame = link.segment_id === turn.id && link.quote === turn.text.slice(start, end)
    return isSame && resolveStatementSpan(link, turn.text)?.start === start
  }

  return (link) => {
    const { segment_id = '', quote } = link
    const found = findPassage(then, link, withoutTimes)
    const own = turnsThen.get(segment_id) ?? found?.turn
    const heir = own && heirOf(own)
    if (!own || !heir) return [link]
    // Words that were gone before may be said by somebody else.
    const span = emptiedPlace(link) ?? (found?.turn === own ? found.span : undefined)
    const places = span ? follow(heir.id, own, span) : []
    const [place = movedFrom(own, quote), another] = places.filter(({ start, end }) => start < end)
    if (another) return places.map(linkTo)
    if (place) return [leadsTo(link, place) ? link : linkTo(place)]
    const [empty] = places
    // Where the same is said nearby, that would be taken for them.
    const nearby = empty ? [empty.turn, ...partBelow(after.segments, empty.turn)] : []
    const isSaid = nearby.some(({ text }) => text.includes(quote))
    if (empty && (isSaid || !/\s/.test(quote))) return [{ ...linkTo(empty), quote }]
    return [
      heir.id === segment_id
        ? link
        : { ...link, segment_id: heir.id, line_number: heir.line_number },
    ]
  }
}

const linkTo = ({ turn, start, end }: Place): SourceLink => ({
  segment_id: turn.id,
  line_number: turn.line_number,
  quote: turn.text.slice(start, end),
  quote_start: start,
  quote_end: end,
})
