import { escapeRegExp } from './escapeRegExp'

/** Places in a word where its line may end: pasted text has them, and nobody sees them. */
const UNSEEN = '[\\u00ad\\u200b\\u2060\\ufeff]'

/** What only a thorough pattern looks beyond. */
export const RARE_CHARACTER = new RegExp(`${UNSEEN}|[ıİ]`)

/**
 * A pattern that finds a text however it was written: keyboards and texts from elsewhere differ in their apostrophes,
 * "O'Brien" and "O’Brien", in their hyphens and in their spaces, accents are stored in their letter or after it, and
 * pasted text can be broken anywhere. A thorough one takes longer, and is for texts with a rare character.
 */
export const textPattern = (text: string, isThorough = false): string =>
  text
    // A letter comes with all its accents.
    .replace(/\S\p{M}*/gu, (letter) =>
      isThorough
        ? `${letterPattern(letter.replace(/^i$/i, 'ı'))}${UNSEEN}*`
        : letterPattern(letter),
    )
    .replace(/\s+/g, '\\s+')
    .replace(/(\[-‐‑\])(?=.)/gs, '$1\\s*')

/** For what somebody searches for. Of a very long text, as it is pasted by mistake, the beginning: all would be no pattern. */
export const searchPattern = (search: string): string =>
  textPattern(/^.{0,1000}/su.exec(search)?.[0] ?? '')

function letterPattern(letter: string): string {
  // In Turkish, "I" is the capital of "ı" and "İ" that of "i".
  if (/^(ı|İ|i\u0307)$/i.test(letter)) return '[iıİ]\u0307?'
  if (/^['’‘ʼ`´]$/.test(letter)) return "['’‘ʼ`´]"
  if (/^[-‐‑]$/.test(letter)) return '[-‐‑]'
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
