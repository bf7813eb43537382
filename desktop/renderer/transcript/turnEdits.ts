import { alignSegment } from '../../shared/transcript/alignSegment'
import { mergeSegments } from '../../shared/transcript/mergeSegments'
import { patchSegment } from '../../shared/transcript/patchSegment'
import { splitSegmentAt } from '../../shared/transcript/splitSegmentAt'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { splitTimeForCaret } from '../../shared/transcript/wordTimes'

/** An interview's turns in order; every edit gives new ones and leaves the lines to be numbered. */
export type Turns = readonly TranscriptSegment[]

export const patchTurn = (
  turns: Turns,
  segmentId: string,
  patch: Partial<TranscriptSegment>,
): Turns => turns.map((turn) => (turn.id === segmentId ? patchSegment(turn, patch) : turn))

/** Parts a turn at the caret, or in its middle without one. A part without words isn't made. */
export function splitTurn(
  turns: Turns,
  segmentId: string,
  caret: number | undefined,
  newId: string,
): Turns {
  const index = turns.findIndex(({ id }) => id === segmentId)
  const turn = turns[index]
  if (!turn || turn.text.trim().length < 2) return turns
  const { text, start, end } = turn
  const isInside = caret !== undefined && caret > 0 && caret < text.length
  const place = isInside ? caret : middleOf(text)
  if (!text.slice(0, place).trim() || !text.slice(place).trim()) return turns
  const time =
    splitTimeForCaret(alignSegment(turn), place) ?? start + ((end - start) * place) / text.length
  return turns.toSpliced(index, 1, ...splitSegmentAt(turn, place, time, newId))
}

/** Never inside a character, some of which take two places. */
function middleOf(text: string): number {
  const middle = Math.floor(text.length / 2)
  return Number(text.codePointAt(middle - 1)) > 0xffff ? middle - 1 : middle
}

/** Joins a turn to the one above it. */
export function mergeTurnUp(turns: Turns, segmentId: string): Turns {
  const index = turns.findIndex(({ id }) => id === segmentId)
  const [above, turn] = [turns[index - 1], turns[index]]
  return above && turn ? turns.toSpliced(index - 1, 2, mergeSegments(above, turn)) : turns
}
