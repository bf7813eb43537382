import { plainName } from '../plain/sameName'
import { CALLED, namesNobody } from './namesNobody'
import { PARTICLES } from './particles'
import { type ListedName, UNSPACED_SCRIPT } from './pseudonymise'
import { wordsOf } from './wordsOf'

/** Words that were heard in a name, "bridge it" for Bridget. With a capital, they can be names. */
const HEARD = wordsOf(`
  all am an and are as at be but by can do for go he i if in is it me my no not off on one or out see she so too two up us
  we who you
`)

/** "Al Hughes", "Nan Price" and "Della Hall" are called so. */
const SHORT_NAMES = /^(?:Al|Della|Di|Nan)$/

function isName(word: string, index = 0, length = 1): boolean {
  if (length > 1 && index === 0 && SHORT_NAMES.test(word)) return true
  // An initial is none either, but one character can be a whole name: "林".
  const isInitial = /^\p{L}?[\p{M}\d]*$/u.test(word) && !UNSPACED_SCRIPT.test(word)
  if (isInitial || CALLED.has(plainName(word)) || HEARD.has(word)) return false
  return !PARTICLES.has(plainName(word)) || (length > 1 && index === length - 1)
}

/** Each word with the one that the pseudonym has in its place, where that has as many. */
function wordPairs({ real_value, pseudonym }: ListedName, between: RegExp): ListedName[] {
  const [words = [], others = []] = [real_value, pseudonym].map((name) =>
    name.trim().split(between),
  )
  const isAlike = words.length === others.length && !namesNobody(pseudonym)
  return words.map((word, index) => ({
    // "(Nadia)", "M."
    real_value: word.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{M}\p{N}]+$/gu, ''),
    pseudonym: (isAlike && others[index]) || '',
  }))
}

/** Words that Arabic and Hebrew write together with the name after them, such as "and" and "to". */
const JOINED: readonly (readonly [script: RegExp, words: string])[] = [
  [/^\p{Script=Arabic}/u, 'وفبلك'],
  [/^\p{Script=Hebrew}/u, 'ובלכמשה'],
]

/** "The Osterbergs", "the Joneses", and German has "Nadias Haus". */
const withForms = ({ real_value, pseudonym }: ListedName): ListedName[] => [
  { real_value, pseudonym },
  ...['s', 'es'].map((ending) => ({
    real_value: real_value + ending,
    pseudonym: pseudonym && pseudonym + (/(?:[sxz]|[cs]h)$/.test(pseudonym) ? 'es' : 's'),
  })),
  ...[...(JOINED.find(([script]) => script.test(real_value))?.[1] ?? '')].map((word) => ({
    real_value: word + real_value,
    pseudonym: pseudonym && word + pseudonym,
  })),
]

/** "Amir/Sana" are two people, and "Amir_Khan" is one. */
const BETWEEN_WORDS = /[\s/_]+/

/** The words of a name that are somebody's own, and the halves of double ones. */
const ownWords = (entry: ListedName): ListedName[] =>
  wordPairs(entry, BETWEEN_WORDS)
    .filter(({ real_value }, index, { length }) => isName(real_value, index, length))
    .flatMap((word) => {
      const pieces = wordPairs(word, /[-‐‑–]/)
      if (pieces.length === 1) return pieces
      return [word, ...pieces.filter(({ real_value }) => isName(real_value))]
    })
    .flatMap((word) => [word, ...beginningsAndEnds(word)])

const WITHOUT_BLANKS =
  /^[\p{scx=Han}\p{scx=Hang}][\p{scx=Han}\p{scx=Hang}\p{scx=Hira}\p{scx=Kana}]{2,}$/u

/** Most Korean family names have one syllable: 이제 of 이제훈 is no name, but the word for "now". */
const KOREAN = /^(?!남궁|독고|사공|서문|선우|제갈|황보)\p{Script=Hangul}{3}$/u

/** Family names and first names that stand together: 小明 of 王小明, 田中 of 田中花子. */
function beginningsAndEnds({ real_value, pseudonym }: ListedName): ListedName[] {
  if (!WITHOUT_BLANKS.test(real_value)) return []
  const isAlike = real_value.length === pseudonym.length && UNSPACED_SCRIPT.test(pseudonym)
  return [2, 3]
    .filter((length) => length < real_value.length)
    .flatMap((length) => [
      [0, length],
      [real_value.length - length, real_value.length],
    ])
    .filter(([start]) => start !== 0 || !KOREAN.test(real_value))
    .map(([start, end]) => ({
      real_value: real_value.slice(start, end),
      pseudonym: isAlike ? pseudonym.slice(start, end) : '',
    }))
}

/** "ONeill", "Annemarie" and "Mueller": in addresses, in names of files, and as speech recognition writes them. */
function otherSpellings({ real_value, pseudonym }: ListedName): ListedName[] {
  const joined = real_value
    .replace(/(?<=\p{L})['’‘ʼ`´′](?=\p{L})/gu, '')
    .replace(/(?<=\p{L})[-‐‑–]\p{L}/gu, (letter) => letter.slice(1).toLowerCase())
  const spelled = joined.replace(
    /[äöüøå]/gi,
    (letter) => TWO_LETTERS[letter.toLowerCase()] ?? letter,
  )
  return [...new Set([real_value, joined, spelled])].map((way) => ({ real_value: way, pseudonym }))
}

/** "Annemarie" for Anne Marie, "Desouza" for de Souza, "maryevans" and 林花子 for 林 花子. */
const joinedWords = (entry: ListedName): ListedName[] =>
  wordPairs(entry, BETWEEN_WORDS).flatMap(({ real_value: word }, index, words) => {
    const before = words[index - 1]?.real_value ?? ''
    const joined = before + word.toLowerCase()
    // "Al So" is in no "also", and "Mari A." is not Maria.
    const isLong = joined.length > 4 && before.length > 1 && word.length > 1
    return before && (isLong || UNSPACED_SCRIPT.test(joined))
      ? [{ real_value: joined, pseudonym: '' }]
      : []
  })

const TWO_LETTERS: Readonly<Record<string, string>> = {
  ä: 'ae',
  ö: 'oe',
  ü: 'ue',
  ø: 'oe',
  å: 'aa',
}

/** By what else somebody can be called whose whole name is listed, each with as much of the pseudonym. */
export const partsOf = (entry: ListedName): ListedName[] =>
  [...ownWords(entry), ...joinedWords(entry)].flatMap(otherSpellings).flatMap(withForms)
