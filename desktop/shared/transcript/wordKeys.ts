/** One word of a text as written, punctuation included, with its place in UTF-16 units. */
interface WordToken {
  text: string
  /** What is compared; empty for punctuation alone. */
  key: string
  charStart: number
  charEnd: number
}

/** Letters of Thai, Lao, Burmese, Khmer, Japanese and Chinese, which write no blanks between words. */
export const UNSPACED =
  '\\u0e00-\\u0eff\\u1000-\\u109f\\u1780-\\u17ff\\u3041-\\u30ff\\u3400-\\u9fff\\uf900-\\ufaff\\u{20000}-\\u{3ffff}'

/** Finds the words of a text as written, punctuation included. Each letter without blanks counts as one. */
export const WORDS = new RegExp(`[${UNSPACED}][^\\s\\p{L}\\p{N}]*|[^\\s${UNSPACED}]+`, 'gu')

export const normaliseWord = (word: string): string =>
  word
    .normalize('NFKC')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]+/gu, '')

export const tokenise = (text: string): WordToken[] =>
  Array.from(text.matchAll(WORDS), ({ 0: word, index }) => ({
    text: word,
    key: normaliseWord(word),
    charStart: index,
    charEnd: index + word.length,
  }))

/** From 0.5 to 1 for words that can stand for each other, otherwise 0. */
export function wordSimilarity(a: string, b: string): number {
  if (a === b) return a ? 1 : 0
  const longer = Math.max(a.length, b.length)
  if (!a || !b || longer < 3) return 0
  const similarity = 1 - editDistance(a, b) / longer
  return similarity >= 0.5 ? similarity : 0
}

/** Used again for each pair: aligning a long turn compares words a hundred thousand times. */
const row: number[] = []

function editDistance(a: string, b: string): number {
  for (let j = 0; j <= b.length; j++) row[j] = j
  for (let i = 1; i <= a.length; i++) {
    const character = a.charCodeAt(i - 1)
    let diagonal = i - 1
    let left = i
    for (let j = 1; j <= b.length; j++) {
      const replaced = b.charCodeAt(j - 1) === character ? diagonal : diagonal + 1
      diagonal = row[j] as number
      left = Math.min(replaced, diagonal + 1, left + 1)
      row[j] = left
    }
  }
  return a ? (row[b.length] as number) : b.length
}
