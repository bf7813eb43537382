import { type Annotation, PLAIN_EXTRACT } from '../../../shared/coding/annotations'
import {
  followWords,
  isCorrectionIn,
  toWholeWords,
  wholeWordsIn,
} from '../../../shared/coding/followWords'
import { type StatementSpan, savedSpan } from '../../../shared/coding/statementSpan'
import { byId } from '../../../shared/plain/byId'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { newAnnotation } from './annotations'
import { findPassage, sourceOf } from './sourceEvidence'
import { type Place, wordFollower } from './wordFollower'

type Extract = Readonly<Annotation>

/** Is told of an extract that gets other words, with the interview as it was and what becomes of the extract. */
type OnChange = (extract: Extract, before: TranscriptDocument, now: readonly Extract[]) => void

/**
 * A study's extracts as they are once an interview is changed; none when all of them can stay as they are.
 * "Yes." is said a hundred times: however turns are split and joined, each stays with whoever said it. An
 * extract takes over what is corrected in it, and stays with its turn when its words are gone. One that a split cuts
 * goes on as two. All keep to their turn's line and speaker.
 */
export function movedExtracts(
  extracts: readonly Extract[],
  transcriptId: string,
  readBefore: () => TranscriptDocument | null,
  after: TranscriptDocument,
  onChange: OnChange = () => undefined,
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
  const moved = extracts.flatMap((extract) => {
    if (extract.transcript_id !== transcriptId) return [extract]
    const placed = move && astray.has(extract) ? move(extract) : [extract]
    if (before && placed.some(({ quote }) => quote !== extract.quote)) {
      onChange(extract, before, placed)
    }
    return placed.map((one) => asInTurn(one, turns.get(one.segment_id ?? '')))
  })
  return moved.every((extract, index) => extract === extracts[index]) ? undefined : moved
}

/**
 * Where the turn says the same words twice, those at the saved place may be the others by now: "Oh, no, no, no." And a
 * word that is typed anew, letter by letter, may have grown beyond them.
 */
function isSurelyIn({ text }: TranscriptSegment, extract: Extract): boolean {
  const span = savedSpan(extract, text)
  if (!span || text.indexOf(extract.quote) !== text.lastIndexOf(extract.quote)) return false
  const { atStart, atEnd } = wholeWordsIn(text, span)
  return atStart && atEnd
}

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

  /** Where the same words stand now, or what was corrected in them. */
  function placesOf(turn: TranscriptSegment, span: StatementSpan): Place[] {
    const words = turn.text.slice(span.start, span.end)
    if (!words) return corrected(turn, span)
    const places = follow(turn, span)
    const [same, another] = places
    if (another) return places
    if (!same?.turn.text.startsWith(words, same.start)) return corrected(turn, span)
    const now = { start: same.start, end: same.start + words.length }
    const whole = wholeWordsIn(turn.text, span)
    return [{ turn: same.turn, ...toWholeWords(same.turn.text, now, whole) }]
  }

  /** Only while something is left of the words. Whoever corrects a word often splits or joins its turn right after. */
  function corrected(turn: TranscriptSegment, span: StatementSpan): Place[] {
    const first = heirOf(turn)?.id
    if (!first) return []
    const [were, are] = [
      rowOfTurns(before.segments, first, turnsNow),
      rowOfTurns(after.segments, first, turnsThen),
    ]
    const offset = were.offsetOf(turn)
    const inRow = { start: span.start + offset, end: span.end + offset }
    const isEmpty = span.start === span.end
    if (!(isEmpty || isCorrectionIn(were.text, are.text, inRow))) return []
    return are.placesOf(followWords(were.text, are.text, inRow, wholeWordsIn(turn.text, span)))
  }

  /** The turn itself, or the one above that it was joined to. */
  function heirOf(turn: TranscriptSegment): TranscriptSegment | undefined {
    const above = before.segments.slice(0, before.segments.indexOf(turn) + 1)
    return turnsNow.get(above.findLast(({ id }) => turnsNow.has(id))?.id ?? '')
  }

  return (extract: Extract): Extract[] => {
    const { segment_id = '', quote } = extract
    // Saved a moment ago, from what is only now being stored.
    if (turnsNow.has(segment_id) && !turnsThen.has(segment_id)) return [extract]
    const found = findPassage(then, extract, withoutTimes)
    const own = turnsThen.get(segment_id) ?? found?.turn
    // Words that were gone before may be said by somebody else.
    const span = emptyPlace(extract) ?? (found?.turn === own ? found?.span : undefined)
    const places = own && span ? placesOf(own, span) : []
    const [place, another] = places
    if (another) return partsOf(extract, places)
    if (place) {
      const words = wordsAt(place) || quote
      const isStill = place.start === extract.quote_start && place.end === extract.quote_end
      const isFound =
        place.turn.id === segment_id &&
        words === quote &&
        (isStill || findPassage(now, extract, withoutTimes)?.span?.start === place.start)
      return [isFound ? extract : { ...extract, ...linkTo(place), quote: words }]
    }
    const heir = own && heirOf(own)
    const isElsewhere = heir && heir.id !== segment_id
    return [
      isElsewhere ? { ...extract, segment_id: heir.id, line_number: heir.line_number } : extract,
    ]
  }
}

/**
 * An extract whose words now stand in several turns. The longest part stays what it was, wherever it is used; the others
 * are new extracts with its codes. What is written on words stands with their beginning.
 */
function partsOf(extract: Extract, places: Place[]): Extract[] {
  const longest = places.reduce((one, other) =>
    wordsAt(other).length > wordsAt(one).length ? other : one,
  )
  const isWritten = extract.note_kind !== 'none'
  const kept = isWritten ? places[0] : longest
  return places.flatMap((place) => {
    const timestamp = extract.timestamp && formatTimestamp(place.turn.start)
    const part = { ...extract, ...linkTo(place), timestamp }
    if (place === kept) return part
    if (isWritten || extract.code_ids.length === 0) return []
    return newAnnotation({ ...part, ...PLAIN_EXTRACT, flags: {} })
  })
}

/** Where a single word was taken out, until another one is typed there. */
const emptyPlace = ({ quote_start: start, quote_end: end }: Extract): StatementSpan | undefined =>
  start !== undefined && start === end ? { start, end } : undefined

/** A turn with those below it that another copy of the interview hasn't got: splits and joins share out their text anew. */
function rowOfTurns(
  segments: readonly TranscriptSegment[],
  first: string,
  others: ReadonlyMap<string, unknown>,
) {
  const from = segments.findIndex(({ id }) => id === first)
  const next = segments.findIndex(({ id }, index) => index > from && others.has(id))
  const turns = segments.slice(from, next < 0 ? undefined : next)
  const offsetOf = (turn: TranscriptSegment) =>
    turns.slice(0, turns.indexOf(turn)).reduce((length, { text }) => length + text.length + 1, 0)
  return {
    text: turns.map(({ text }) => text).join(' '),
    offsetOf,
    placesOf({ start, end }: StatementSpan): Place[] {
      const places = turns.map((turn) => {
        const offset = offsetOf(turn)
        const last = Math.min(end - offset, turn.text.length)
        return { turn, start: Math.max(0, start - offset), end: last }
      })
      const filled = places.filter((place) => place.start < place.end)
      return filled.length > 0
        ? filled
        : places.filter((place) => place.start === place.end).slice(0, 1)
    },
  }
}

const withoutTimes = () => []
const wordsAt = ({ turn, start, end }: Place) => turn.text.slice(start, end)
const linkTo = (place: Place) => ({
  segment_id: place.turn.id,
  line_number: place.turn.line_number,
  quote: wordsAt(place),
  quote_start: place.start,
  quote_end: place.end,
})
