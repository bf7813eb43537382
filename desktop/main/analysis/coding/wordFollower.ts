import { correctionsOf } from '../../../shared/coding/corrections'
import { areStillThere, followCorrections, wholeWordsIn } from '../../../shared/coding/followWords'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { byId } from '../../../shared/plain/byId'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'

type Turns = readonly TranscriptSegment[]

/** Some words of a turn. */
export interface Place extends StatementSpan {
  turn: TranscriptSegment
}

/**
 * Finds words of an interview again after its turns were split, joined and corrected, with what was corrected in them.
 * "Yes." is said a hundred times: each stays with whoever said it. Words that a split has cut stand in several turns,
 * and those of which nothing is left where they were taken out.
 */
export function wordFollower(
  before: Turns,
  after: Turns,
): (heirId: string, turn: TranscriptSegment, span: StatementSpan) => Place[] {
  const [turnsThen, turnsNow] = [byId(before), byId(after)]
  const rowFrom = (id: string) => {
    const [were, are] = [rowOfTurns(before, id, turnsNow), rowOfTurns(after, id, turnsThen)]
    return { were, are, corrections: correctionsOf(were.text, are.text) }
  }
  /** Many extracts stand in one turn. */
  const known = new Map<string, ReturnType<typeof rowFrom>>()
  return (heirId, turn, { start, end }) => {
    const row = known.get(heirId) ?? rowFrom(heirId)
    known.set(heirId, row)
    const { were, are, corrections } = row
    const offset = were.offsetOf(turn)
    const span = { start: start + offset, end: end + offset }
    const whole = wholeWordsIn(turn.text, { start, end })
    const now = withoutBlanks(are.text, followCorrections(corrections, span, whole))
    const isLeft = areStillThere(corrections, were.text, span, are.text.slice(now.start, now.end))
    return are.placesOf({ start: now.start, end: isLeft ? now.end : now.start })
  }
}

/** Once a word was taken out of their edge. Two blanks wait for another word that is typed between them. */
function withoutBlanks(text: string, { start, end }: StatementSpan): StatementSpan {
  if (start === end) return { start, end }
  const isSingle = (place: number) => /^\S\s\S$/.test(text.slice(place - 1, place + 2))
  return { start: isSingle(start) ? start + 1 : start, end: isSingle(end - 1) ? end - 1 : end }
}

/** A turn with those below it that another copy of the interview hasn't got: splits and joins share out their text anew. */
function rowOfTurns(segments: Turns, first: string, others: ReadonlyMap<string, unknown>) {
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
