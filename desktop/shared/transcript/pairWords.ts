import type { HeardWords } from './HeardWords'

/** The score of a word of either side that stays unpaired. */
export const GAP = -0.25

const PAIR = 1
const LEAVE_EDITED = 2
const SKIP_HEARD = 3

/**
 * For each edited word, the index of the heard word it stands for, or -1: the best alignment of the
 * two whole lists, where a tie goes to pairing, then to leaving the edited word unpaired.
 *
 * Only a band around the diagonal of the score table is filled. A path that leaves the band loses a
 * pair and gains two gaps for every step beyond it, so the score reached in a narrow band says how
 * wide one has to be to hold each best path and each that ties with it. The answer is then that of the
 * full table, which for a long turn would take a hundred times as long after every keystroke.
 */
export function pairWords(edited: readonly string[], heard: HeardWords): Int32Array {
  const highest =
    Math.min(edited.length, heard.length) + Math.abs(edited.length - heard.length) * GAP
  const costPerStep = 1 - 2 * GAP
  const roundingMargin = 1e-6
  const words = heard.editedWords(edited)
  const narrow = fillBand(words, heard, NARROW)
  const needed = Math.floor((highest - narrow.score + roundingMargin) / costPerStep)
  const { moveAt } = needed > NARROW ? fillBand(words, heard, needed) : narrow
  return followMoves(edited.length, heard.length, moveAt)
}

/** Words that a path may stray from the diagonal: enough for a turn with a few corrections. */
const NARROW = 16

function fillBand(
  edited: ReturnType<HeardWords['editedWords']>,
  heard: HeardWords,
  margin: number,
) {
  const surplus = heard.length - edited.length
  const firstColumn = (row: number) => Math.max(0, row + Math.min(0, surplus) - margin)
  const lastColumn = (row: number) => Math.min(heard.length, row + Math.max(0, surplus) + margin)
  const stride = Math.min(heard.length, Math.abs(surplus) + 2 * margin) + 1
  const moves = new Uint8Array((edited.length + 1) * stride)
  // Holds the row above until each cell is replaced; what no row has reached yet can't be chosen.
  const scores = new Float64Array(heard.length + 1).fill(-Infinity)
  for (let column = 0; column <= lastColumn(0); column++) scores[column] = column * GAP

  for (let row = 1; row <= edited.length; row++) {
    const word = edited[row - 1] as (typeof edited)[number]
    const first = firstColumn(row)
    const last = lastColumn(row)
    const start = row * stride - first
    let diagonal = first ? (scores[first - 1] as number) : -Infinity
    let left = -Infinity
    for (let column = first; column <= last; column++) {
      const above = scores[column] as number
      const similarity = column ? heard.similarity(word, column - 1) : 0
      let best = similarity ? diagonal + similarity : -Infinity
      let move = PAIR
      if (above + GAP > best) {
        best = above + GAP
        move = LEAVE_EDITED
      }
      if (left + GAP > best) {
        best = left + GAP
        move = SKIP_HEARD
      }
      moves[start + column] = move
      scores[column] = left = best
      diagonal = above
    }
  }
  return {
    score: scores[heard.length] as number,
    moveAt: (row: number, column: number) => moves[row * stride + column - firstColumn(row)],
  }
}

function followMoves(
  edited: number,
  heard: number,
  moveAt: (row: number, column: number) => number | undefined,
): Int32Array {
  const pairs = new Int32Array(edited).fill(-1)
  let row = edited
  let column = heard
  while (row > 0) {
    const move = column ? moveAt(row, column) : LEAVE_EDITED
    if (move === PAIR) pairs[row - 1] = column - 1
    if (move !== SKIP_HEARD) row--
    if (move !== LEAVE_EDITED) column--
  }
  return pairs
}
