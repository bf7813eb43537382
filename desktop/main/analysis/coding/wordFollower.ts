import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { sameEnds } from '../../../shared/plain/sameEnds'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'

type Turns = readonly TranscriptSegment[]

interface Place {
  turn: TranscriptSegment
  /** In the turn's text. */
  start: number
}

/**
 * Finds words of an interview again after its turns were split, joined and corrected. All turns are read as
 * one row of letters without blanks, which only a correction changes.
 */
export function wordFollower(
  before: Turns,
  after: Turns,
): (turn: TranscriptSegment, span: StatementSpan) => Place | undefined {
  const [then, now] = [rowOf(before), rowOf(after)]
  const follow = letterFollower(then.letters, now.letters)
  return (turn, { start, end }) => {
    const position = follow(then.positionOf(turn, start), then.positionOf(turn, end))
    return position === undefined ? undefined : now.placeOf(position)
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
    placeOf(position: number): Place | undefined {
      const turn = turns.findLast((one) => startOf(one) <= position)
      const letter = turn && [...turn.text.matchAll(/\S/g)][position - startOf(turn)]
      return letter && { turn, start: letter.index }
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
