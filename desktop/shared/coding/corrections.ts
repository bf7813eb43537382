import { sameEnds } from '../plain/sameEnds'
import { HeardWords } from '../transcript/HeardWords'
import { pairWords } from '../transcript/pairWords'
import { tokenise } from '../transcript/wordKeys'
import type { StatementSpan } from './statementSpan'

/** Characters of a text that others took the place of. */
export interface Correction extends StatementSpan {
  /** What stands there now. */
  text: string
}

/**
 * What was corrected in a text, word by word and from first to last. Whoever types fast makes several corrections before
 * the text is stored, and what stands between them was left alone.
 */
export function correctionsOf(before: string, after: string): Correction[] {
  // Finding words takes a while, and most turns stay as they are.
  if (before === after) return []
  const atEnd: Pair = [
    { start: before.length, end: before.length },
    { start: after.length, end: after.length },
  ]
  let [from, fromNow] = [0, 0]
  return [...pairedWords(wordsOf(before), wordsOf(after)), atEnd].flatMap(([was, is]) => {
    const blanks = changed(from, before.slice(from, was.start), after.slice(fromNow, is.start))
    const word = changed(was.start, before.slice(was.start, was.end), after.slice(is.start, is.end))
    from = was.end
    fromNow = is.end
    return [...blanks, ...word]
  })
}

function changed(place: number, was: string, is: string): Correction[] {
  if (was === is) return []
  const same = sameEnds(was, is)
  const text = is.slice(same.start, is.length - same.end)
  return [{ start: place + same.start, end: place + was.length - same.end, text }]
}

/** From its first letter to its last: the punctuation around a word is corrected by itself. */
interface Word extends StatementSpan {
  /** With punctuation. */
  text: string
  key: string
}

const LETTERS = /[\p{L}\p{N}](?:.*[\p{L}\p{M}\p{N}])?/su

const wordsOf = (text: string): Word[] =>
  tokenise(text).map(({ text, key, charStart }) => {
    const letters = LETTERS.exec(text)
    const start = charStart + (letters?.index ?? 0)
    return { text, key, start, end: start + (letters?.[0].length ?? 0) }
  })

/** Some words of the earlier text, and what stands for them now. */
type Pair = readonly [was: StatementSpan, is: StatementSpan]

/** Also those that were left alone, so that what was put in between them can't be taken for a part of them. */
function pairedWords(were: readonly Word[], are: readonly Word[]): Pair[] {
  const textsOf = (words: readonly Word[]) => words.map(({ text }) => text)
  const same = sameEnds(textsOf(were), textsOf(are))
  const [last, lastNow] = [were.length - same.end, are.length - same.end]
  return [
    ...inOrder(were.slice(0, same.start), are.slice(0, same.start)),
    // Of a long turn, only this part takes time.
    ...byLikeness(were.slice(same.start, last), are.slice(same.start, lastNow)),
    ...inOrder(were.slice(last), are.slice(lastNow)),
  ]
}

function byLikeness(were: readonly Word[], are: readonly Word[]): Pair[] {
  const keysOf = (words: readonly Word[]) => words.map(({ key }) => key)
  const places = pairWords(keysOf(are), new HeardWords(keysOf(were)))
  const pairs: Pair[] = []
  let [next, nextNow] = [0, 0]
  for (const [placeNow, place] of [...places, were.length].entries()) {
    if (place < 0) continue
    const [was, is] = [were[place], are[placeNow]]
    pairs.push(...inOrder(were.slice(next, place), are.slice(nextNow, placeNow)))
    if (was && is) pairs.push([was, is])
    next = place + 1
    nextNow = placeNow + 1
  }
  return pairs
}

/** One word for one, and the last for all that is new. Without a word on both sides, some were only put in or taken out. */
const inOrder = (were: readonly Word[], are: readonly Word[]): Pair[] =>
  were.flatMap((was, index) => {
    const is = are[index]
    const end = index === were.length - 1 ? are.at(-1)?.end : is?.end
    return is && end ? [[was, { start: is.start, end }] as const] : []
  })
