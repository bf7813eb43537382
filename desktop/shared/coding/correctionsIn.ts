import { sameEnds } from '../plain/sameEnds'
import { HeardWords } from '../transcript/HeardWords'
import { pairWords } from '../transcript/pairWords'
import { tokenise, UNSPACED } from '../transcript/wordKeys'
import type { TextChange } from './textChanges'

/** Without blanks between words, letters beside each other say nothing. */
export const LETTER = `(?![${UNSPACED}])[\\p{L}\\p{M}\\p{N}]`
const SINGLE_LETTER = new RegExp(LETTER, 'u')

export const isInWord = (text: string, place: number): boolean =>
  SINGLE_LETTER.test(text.charAt(place)) && SINGLE_LETTER.test(text.charAt(place - 1))

/** It is asked for every extract of an interview. */
const known = new WeakMap<TextChange, readonly TextChange[]>()

/**
 * What was corrected by a change, one after the other. Words that were typed again stay the same ones, as when a whole line
 * is put in once more with two of its words put right.
 */
export function correctionsIn(change: TextChange): readonly TextChange[] {
  const found = known.get(change) ?? findCorrections(change)
  known.set(change, found)
  return found
}

function findCorrections(change: TextChange): readonly TextChange[] {
  const { at, was, is } = change
  const { start, end } = sameWords(was, is)
  const differing = (text: string) => text.slice(start, text.length - end)
  const least =
    start + end > 0 ? { at: at + start, was: differing(was), is: differing(is) } : change
  const pairs = pairsIn(least)
  const kept = pairs.reduce((length, { was }) => length + was.length, start + end)
  // Other words can have a few in common with them.
  return pairs.length > 0 && 2 * kept > Math.max(was.length, is.length)
    ? partAt(pairs, least)
    : [least]
}

function sameWords(was: string, is: string): { start: number; end: number } {
  if (is.startsWith(was)) return { start: was.length, end: 0 }
  if (is.endsWith(was)) return { start: 0, end: was.length }
  let { start, end } = sameEnds(was, is)
  while (start > 0 && (isInWord(was, start) || isInWord(is, start))) start--
  while (end > 0 && (isInWord(was, was.length - end) || isInWord(is, is.length - end))) end--
  return { start, end }
}

/** A word, and the same or one that sounds like it in its place. */
interface Pair {
  was: string
  is: string
  /** Where each of them begins. */
  from: number
  fromNow: number
}

/** Fewer are taken as a whole. */
const LEAST_WORDS = 4

function pairsIn({ was, is }: TextChange): Pair[] {
  const [were, are] = [tokenise(was), tokenise(is)]
  if (Math.min(were.length, are.length) < LEAST_WORDS) return []
  const places = pairWords(
    are.map(({ key }) => key),
    new HeardWords(were.map(({ key }) => key)),
  )
  return are.flatMap(({ text, charStart: fromNow }, index) => {
    const word = were[places[index] ?? -1]
    return word ? { was: word.text, is: text, from: word.charStart, fromNow } : []
  })
}

function partAt(pairs: readonly Pair[], { at, was, is }: TextChange): TextChange[] {
  let [next, nextNow] = [0, 0]
  const atEnd = { was: '', is: '', from: was.length, fromNow: is.length }
  return [...pairs, atEnd].flatMap((pair) => {
    const { from, fromNow } = pair
    const between = { at: at + nextNow, was: was.slice(next, from), is: is.slice(nextNow, fromNow) }
    next = from + pair.was.length
    nextNow = fromNow + pair.is.length
    const word = { at: at + fromNow, was: pair.was, is: pair.is }
    return [between, word].filter((part) => part.was !== part.is)
  })
}
