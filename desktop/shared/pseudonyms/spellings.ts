import { addTo } from '../plain/addTo'
import { plainName } from '../plain/sameName'
import { WORD } from './pseudonymise'

/** Letters that have no accent to lose. */
const PLAIN: Readonly<Record<string, string>> = {
  æ: 'ae',
  œ: 'oe',
  ß: 'ss',
  ø: 'o',
  đ: 'd',
  ð: 'd',
  ł: 'l',
  ı: 'i',
}

/** Keyboards and speech recognition write "Zoe" for "Zoë", and Greek capitals have no accents. */
export const withoutAccents = (name: string): string =>
  plainName(name)
    .normalize('NFD')
    .replace(/[\u0300-\u036f\u064b-\u065f]/g, '')
    .replace(/[æœßøđðłı]/g, (letter) => PLAIN[letter] ?? letter)

const WORDS = new RegExp(`(${WORD.source})`, 'u')

/** In which ways, with accents or without, a name can stand in these texts; none when they lack a word of it. */
export function spellingsIn(texts: readonly string[]): (name: string) => string[] {
  const spellings = new Map<string, string[]>()
  const words = new Set(texts.flatMap((text) => text.normalize().toLowerCase().match(WORD) ?? []))
  for (const word of words) addTo(spellings, withoutAccents(word), word)
  const waysOf = (word: string) =>
    (spellings.get(withoutAccents(word)) ?? []).map((spelling) => inCaseOf(word, spelling))

  return (name) =>
    name
      .normalize()
      .split(WORDS)
      .reduce<string[]>(
        // Every other piece is a word.
        (begun, piece, index) =>
          begun.flatMap((start) => (index % 2 ? waysOf(piece) : [piece]).map((way) => start + way)),
        [''],
      )
}

const inCaseOf = (word: string, spelling: string): string =>
  word.toLowerCase() === spelling
    ? word
    : spelling.replace(/^./u, (first) => (/^\p{Lu}/u.test(word) ? first.toUpperCase() : first))
