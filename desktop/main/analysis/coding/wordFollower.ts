import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { sameEnds } from '../../../shared/plain/sameEnds'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'

type Turns = readonly TranscriptSegment[]

/** Some words of a turn. */
export interface Place extends StatementSpan {
  turn: TranscriptSegment
}

/**
 * Finds words of an interview again after its turns were split, joined and corrected. All turns are read as
 * one row of letters without blanks, which only a correction changes. Words that a split has cut stand in several turns.
 */
export function wordFollower(
  before: Turns,
  after: Turns,
): (turn: TranscriptSegment, span: StatementSpan) => Place[] {
  const [then, now] = [rowOf(before), rowOf(after)]
  const follow = letterFollower(then.letters, now.letters)
  return (turn, { start, end }) => {
    const [from, to] = [then.positionOf(turn, start), then.positionOf(turn, end)]
    const position = follow(from, to)
    return position === undefined ? [] : now.placesOf(position, position + to - from)
  }
}

function rowOf(turns: Turns) {
  const starts = new Map<TranscriptSegment, number>()
  let letters = ''
  for (const turn of turns) {
    starts.set(turn, letters.length)
    letters += withoutBlanks(turn.text)
  }
  const startOf = (turn: TranscriptSegment) => starts.get(turn) ?? 0
  return {
    letters,
    positionOf: (turn: TranscriptSegment, offset: number): number =>
      startOf(turn) + withoutBlanks(turn.text.slice(0, offset)).length,
    placesOf(from: number, to: number): Place[] {
      const first = turns.findLastIndex((turn) => startOf(turn) <= from)
      const after = turns.findIndex((turn) => startOf(turn) >= to)
      return turns.slice(first, after < 0 ? undefined : after).flatMap((turn) => {
        const places = [...turn.text.matchAll(/\S/g)].map(({ index }) => index)
        const own = places.slice(Math.max(0, from - startOf(turn)), to - startOf(turn))
        const [start, last] = [own[0], own.at(-1)]
        return start === undefined || last === undefined ? [] : { turn, start, end: last + 1 }
      })
    },
  }
}

const withoutBlanks = (text: string): string => text.replace(/\s+/g, '')

/**
 * What stands before everything that was changed, or after it, only moves along. Between two corrections it
 * is the same occurrence of the same letters, if there are as many as before.
 */
function letterFollower(before: string, after: string) {
  const same = sameEnds(before, after)
  return (start: number, end: number): number | undefined => {
    if (end <= same.start) return start
    if (start >= before.length - same.end) return start + after.length - before.length
    const letters = before.slice(start, end)
    const [were, are] = [placesOf(letters, before), placesOf(letters, after)]
    return were.length === are.length ? are[were.indexOf(start)] : undefined
  }
}

function placesOf(letters: string, text: string): number[] {
  const places: number[] = []
  for (let at = text.indexOf(letters); at >= 0; at = text.indexOf(letters, at + 1)) places.push(at)
  return places
}
