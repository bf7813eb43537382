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
  const same = sameBetween(least)
  const kept = same.reduce((length, { text }) => length + text.length, start + end)
  // Other words can have a few in common with them.
  return same.length > 0 && 2 * kept > Math.max(was.length, is.length)
    ? partAt(same, least)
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

interface SameWord {
  text: string
  /** Where it stood, and where it stands. */
  stood: number
  stands: number
}

function sameBetween({ was, is }: TextChange): SameWord[] {
  const [were, are] = [tokenise(was), tokenise(is)]
  if (were.length < 2 || are.length < 2) return []
  const pairs = pairWords(
    are.map(({ key }) => key),
    new HeardWords(were.map(({ key }) => key)),
  )
  return are.flatMap(({ text, charStart: stands }, index) => {
    const word = were[pairs[index] ?? -1]
    return word?.text === text ? { text, stood: word.charStart, stands } : []
  })
}

function partAt(same: readonly SameWord[], { at, was, is }: TextChange): TextChange[] {
  let [from, fromNow] = [0, 0]
  const atEnd = { text: '', stood: was.length, stands: is.length }
  return [...same, atEnd].flatMap(({ text, stood, stands }) => {
    const part = { at: at + fromNow, was: was.slice(from, stood), is: is.slice(fromNow, stands) }
    from = stood + text.length
    fromNow = stands + text.length
    return part.was === part.is ? [] : part
  })
}
