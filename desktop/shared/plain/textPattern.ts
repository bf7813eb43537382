import { escapeRegExp } from './escapeRegExp'

/** Places in a word where its line may end, and marks of the direction of writing: pasted text has them, and nobody sees them. */
const UNSEEN_CHARACTERS = '\\u00ad\\u200b-\\u200f\\u202a-\\u202e\\u2060\\u2066-\\u2069\\ufeff'
const UNSEEN = `[${UNSEEN_CHARACTERS}]`

/** Letters that PDFs join to one character. */
const JOINED: Readonly<Record<string, string>> = {
  ff: 'ﬀ',
  fi: 'ﬁ',
  fl: 'ﬂ',
  ffi: 'ﬃ',
  ffl: 'ﬄ',
  st: '[ﬅﬆ]',
}

/** What only a thorough pattern looks beyond. */
export const RARE_CHARACTER = new RegExp(`${UNSEEN}|[ıİﬀ-ﬆ]`)

/** A text without what nobody sees in it. */
const seen = (text: string): string =>
  text
    .replace(new RegExp(UNSEEN, 'g'), '')
    .replace(/[ﬀ-ﬆ]/g, (letters) => letters.normalize('NFKC'))

/**
 * A pattern that finds a text however it was written: keyboards and texts from elsewhere differ in their apostrophes,
 * "O'Brien" and "O’Brien", in their hyphens and in their spaces, accents are stored in their letter or after it, and
 * pasted text can be broken anywhere. A thorough one takes longer, and is for texts with a rare character.
 */
export const textPattern = (text: string, isThorough = false): string =>
  (seen(text) || text)
    // A letter comes with all its accents.
    .replace(isThorough ? /(?:ff[il]?|f[il]|st)(?!\p{M})|\S\p{M}*/giu : /\S\p{M}*/gu, (letters) =>
      isThorough ? thoroughPattern(letters) : letterPattern(letters),
    )
    .replace(/\s+/g, isThorough ? `[\\s${UNSEEN_CHARACTERS}]+` : '\\s+')
    .replace(/(\[-‐‑–\])(?=.)/gs, '$1\\s*')

/** For letters that can be joined: in whole, in part or not at all. */
function thoroughPattern(letters: string): string {
  const joined = JOINED[letters.toLowerCase()]
  if (!joined) return `${letterPattern(letters.replace(/^i$/i, 'ı'))}${UNSEEN}*`
  const parts = [...letters.slice(1)].map((_, index) =>
    [letters.slice(0, index + 1), letters.slice(index + 1)].map(thoroughPattern).join(''),
  )
  return `(?:${[`${joined}${UNSEEN}*`, ...parts].join('|')})`
}

/** For what somebody searches for. Of a very long text, as it is pasted by mistake, the beginning: all would be no pattern. */
export const searchPattern = (search: string): string =>
  textPattern(/^.{0,1000}/su.exec(search)?.[0] ?? '')

function letterPattern(letter: string): string {
  // In Turkish, "I" is the capital of "ı" and "İ" that of "i".
  if (/^(ı|İ|i\u0307)$/i.test(letter)) return '[iıİ]\u0307?'
  if (/^['’‘ʼ`´′]$/.test(letter)) return "['’‘ʼ`´′]"
  if (/^[-‐‑–]$/.test(letter)) return '[-‐‑–]'
  const spellings = spellingsOf(letter).map(escapeRegExp)
  return spellings.length === 1 ? spellings.join('') : `(?:${spellings.join('|')})`
}

/** Vietnamese keyboards put one of two accents into the letter and the other after it. */
function spellingsOf(letter: string): string[] {
  const [base = '', one = '', two = ''] = letter.normalize('NFD')
  const mixed = two
    ? [(base + one).normalize('NFC') + two, (base + two).normalize('NFC') + one]
    : []
  return [...new Set([letter, letter.normalize('NFC'), letter.normalize('NFD'), ...mixed])]
}
