import type { Annotation } from '../../shared/coding/annotations'
import { partNotes } from '../../shared/ipa/partNotes'
import { alignSegment } from '../../shared/transcript/alignSegment'
import { mergeSegments } from '../../shared/transcript/mergeSegments'
import { patchSegment } from '../../shared/transcript/patchSegment'
import { splitSegmentAt } from '../../shared/transcript/splitSegmentAt'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { WORDS } from '../../shared/transcript/wordKeys'
import { splitTimeForCaret } from '../../shared/transcript/wordTimes'

/** An interview's turns in order; every edit gives new ones and leaves the lines to be numbered. */
export type Turns = readonly TranscriptSegment[]

export const patchTurn = (
  turns: Turns,
  segmentId: string,
  patch: Partial<TranscriptSegment>,
): Turns => turns.map((turn) => (turn.id === segmentId ? patchSegment(turn, patch) : turn))

/**
 * Parts a turn at the caret, or between two words without one. A part without words isn't made. What extracts say of
 * the second part goes with it.
 */
export function splitTurn(
  turns: Turns,
  segmentId: string,
  caret: number | undefined,
  newId: string,
  extracts: readonly Annotation[] = [],
): Turns {
  const index = turns.findIndex(({ id }) => id === segmentId)
  const turn = turns[index]
  if (!turn) return turns
  const { text, start, end } = turn
  const isInside = caret !== undefined && caret > 0 && caret < text.length
  const place = isInside ? caret : middleOf(text)
  if (!text.slice(0, place).trim() || !text.slice(place).trim()) return turns
  const time =
    splitTimeForCaret(alignSegment(turn), place) ?? start + ((end - start) * place) / text.length
  const [first, second] = splitSegmentAt(turn, place, time, newId)
  const [stays, goes] = partNotes(turn, place, extracts)
  return turns.toSpliced(index, 1, { ...first, ...stays }, { ...second, ...goes })
}

/** The place between two words that is nearest to the middle; the start of the text when it is a single word. */
function middleOf(text: string): number {
  const blanks = [...text.matchAll(/(?<=\S)\s+(?=\S)/g)]
  const places = blanks.length > 0 ? blanks : [...text.matchAll(WORDS)].slice(1)
  const fromMiddle = ({ index }: { index: number }) => Math.abs(index - text.length / 2)
  return places.sort((one, other) => fromMiddle(one) - fromMiddle(other))[0]?.index ?? 0
}

/** Joins a turn to the one above it. */
export function mergeTurnUp(turns: Turns, segmentId: string): Turns {
  const index = turns.findIndex(({ id }) => id === segmentId)
  const [above, turn] = [turns[index - 1], turns[index]]
  return above && turn ? turns.toSpliced(index - 1, 2, mergeSegments(above, turn)) : turns
}
