/*
 * Compares the pairing that fills only a band of the score table with a plain one that fills it
 * all. Random lists of words are edited at random, and both must give the same index for each
 * edited word.
 */
import { expect, test } from 'vitest'
import { HeardWords } from './HeardWords'
import { GAP, pairWords } from './pairWords'
import { wordSimilarity } from './wordKeys'

/** The whole score table, as the rule is written. */
function pairByFullTable(edited: string[], heard: string[]): number[] {
  // Before any edited word, each heard word is skipped: 0, -0.25, -0.5 and so on.
  const scores = [heard.map((_, column) => column * GAP).concat(heard.length * GAP)]
  const moves: string[][] = [[]]
  for (const [index, word] of edited.entries()) {
    const above = scores[index] as number[]
    const row = [(index + 1) * GAP]
    const rowMoves = ['leave']
    for (const [column, other] of heard.entries()) {
      const similarity = wordSimilarity(word, other)
      // The order of these entries settles ties, as the first with the best score is taken below.
      // A similarity of 0 rules a pair out.
      const candidates = {
        pair: similarity ? (above[column] as number) + similarity : -Infinity,
        leave: (above[column + 1] as number) + GAP,
        skip: (row[column] as number) + GAP,
      }
      const best = Math.max(...Object.values(candidates))
      row.push(best)
      rowMoves.push(Object.entries(candidates).find(([, score]) => score === best)?.[0] as string)
    }
    scores.push(row)
    moves.push(rowMoves)
  }
  const pairs = edited.map(() => -1)
  // Goes back from the last corner. Column 0 only holds "leave", so the column never falls below
  // 0.
  for (let row = edited.length, column = heard.length; row > 0; ) {
    const move = moves[row]?.[column]
    if (move === 'pair') pairs[row - 1] = column - 1
    if (move !== 'skip') row--
    if (move !== 'leave') column--
  }
  return pairs
}

test('pairs words as the full table does, ties included', () => {
  let seed = 7
  const below = (limit: number) => {
    // The products stay below 2 ** 53 and are exact, so each run gets the same words.
    seed = (seed * 48271) % 2147483647
    return seed % limit
  }
  const vocabulary = ['', 'a', 'an', 'the', 'they', 'them', 'there', 'colour', 'color', 'um', 'yes']
  const words = (length: number, variety: number) =>
    Array.from({ length }, () => vocabulary[below(variety)] as string)
  for (let round = 0; round < 200; round++) {
    // From 2 to 11 different words; the fewer there are, the more repeats and ties.
    const variety = 2 + below(vocabulary.length - 1)
    const heard = words(below(70), variety)
    const edited = [...heard]
    for (let edits = below(12); edits > 0; edits--) {
      // Up to 11 words go and up to 11 come at each edit, which can push the best path out of the
      // narrow band.
      edited.splice(below(edited.length + 1), below(12), ...words(below(12), variety))
    }
    const pairs = Array.from(pairWords(edited, new HeardWords(heard)))
    expect(pairs).toEqual(pairByFullTable(edited, heard))
  }
})
