import { NO_PERSON, nameInTitle } from '../speakers/nameInTitle'
import { isAlsoWords } from './alsoWords'
import { checkName, type NamedPerson, namesSomebody } from './namedPeople'
import { type ListedPerson, standingParts } from './nameParts'
import { partsOf } from './partsOf'
import { namesIn } from './pseudonymise'
import { wordsOf } from './wordsOf'

/** What stands between people in a title and around them: "Second interview, with Anna and Tom’s mother". */
const WORDS_BETWEEN = new RegExp(
  `(?<!\\p{L})(?:${[
    ...['and', 'with', 'first', 'second', 'third', 'last', 'final', 'new'],
    '(?:catch|check|drop|follow)-(?:in|up)',
    ...['et', 'avec', 'entretien', 'und', 'mit', 'gespräch', 'y', 'con', 'entrevista'],
    // As telephones call them: "Neue Aufnahme 12".
    ...['neue aufnahme', 'aufnahme', 'sprachmemo', 'مقابلة', 'مصاحبه', 'ראיון'],
    ...['साक्षात्कार', 'สัมภาษณ์'],
  ].join(
    '|',
  )})(?!\\p{L})|第\\S*|访谈|訪談|采访|採訪|(?<!\\p{L})新录音|录音|(?<!\\p{L})新錄音|錄音|録音|インタビュー|인터뷰|새로운 녹음|녹음`,
  'giu',
)
const MARKS_BETWEEN = /[|,;:/()[\]&+–—]|\s-\s|['’]s(?!\p{L})|\p{N}+/u
const ABOUT_RECORDINGS = new RegExp(NO_PERSON, 'gi')

/**
 * "Friday, 12th June", "12. Juni", "June 2024", but neither "June 2", which can be the second interview with her, nor
 * "P3 June", "03 June" or "3. June", the third, nor "2026-10-12 June".
 */
const MONTH =
  '(?:jan|febr)uary|march|april|may|june|july|august|(?:sept|nov|dec)ember|october|januar|februar|märz|mai|juni|juli|oktober|dezember'
const WEEKDAY = '(?<!\\p{L})(?:mon|tue|wed|thu|fri|sat|sun)(?:(?:s|nes|rs|ur)?day)?,?\\s+'
const DATE = new RegExp(
  [
    `(?:${WEEKDAY})?\\d\\d?(?:st|nd|rd|th|\\.(?!\\s+(?:may|june)(?!\\p{L})))\\s+(?:${MONTH})(?!\\p{L})`,
    `(?:${WEEKDAY}|(?<!\\p{L}\\s*\\d?|[\\p{N}.#/-])(?!0))\\d\\d?\\s+(?:${MONTH})(?!\\p{L})`,
    `${WEEKDAY}(?:\\d\\d?(?::\\d\\d|\\s*[ap]m)|(?:morning|afternoon|evening|group)(?!\\p{L}))`,
    `(?<!\\p{L})(?:${MONTH})\\s+(?:\\d\\d?,?\\s+)?(?=\\d{4})`,
  ].join('|'),
  'giu',
)

/** What has a capital in texts too, and alone is nobody's name. Some are called Sunday or Juni. */
const WHEN_AND_HOW = wordsOf(`
  tuesday wednesday thursday saturday january february march july september october november december
  montag dienstag mittwoch donnerstag freitag samstag sonntag januar februar märz oktober dezember
  skype teams whatsapp zoom
`)

/** What interviews are filed by with a number or a letter: "Site A", "Wave 2". */
const NUMBERED_WORDS = wordsOf(`
  batch case centre class clinic cohort couple day family file household id part phase round school site stage team unit
  village ward wave week year fall familie schule standort welle woche cas famille vague caso familia sitio
`)

/** Texts write them so too. "Tom Ward 2" was interviewed twice. */
const NUMBERED = new RegExp(
  `(?<!\\p{L}\\s*)(?:${[...NUMBERED_WORDS].join('|')})(?:\\s*\\p{N}+|\\s+\\p{L})(?![\\p{L}'’])`,
  'giu',
)

/** Some are names of files: "Anna_Walker_2". */
const piecesOf = (title: string): string[] =>
  title
    .replace(/_/g, ' ')
    .replace(DATE, '|')
    .replace(ABOUT_RECORDINGS, '|')
    .replace(NUMBERED, '|')
    .replace(WORDS_BETWEEN, '|')
    .split(MARKS_BETWEEN)
    .map((piece) => piece.replace(/^[^\p{L}]+|[^\p{L}\p{M}]+$/gu, ''))

/** Scripts without capitals don't tell names from other words. */
const WITHOUT_CAPITALS = /^\p{Lo}[\p{Lo}\p{M}]+(?:\s[\p{Lo}\p{M}]+){0,2}$/u

const wholeName = (piece: string): string =>
  nameInTitle(piece) || (WITHOUT_CAPITALS.test(piece) ? piece : '')

/** "Anna" of "Anna at home", but also "Morning" of "Morning shift". */
const firstWords = (piece: string): string =>
  (/^\p{L}[\p{L}\p{M}’'-]+(?:\s\p{Lu}[\p{L}\p{M}’'-]+)*/u.exec(piece)?.[0] ?? '').replace(
    /^./u,
    (letter) => letter.toUpperCase(),
  )

/**
 * The people after whom interviews are called, as far as texts tell them and the list doesn't hide them. Most are
 * called by their participant, whose turns say "Participant".
 */
export function titledPeople(
  titles: readonly string[],
  texts: readonly string[],
  entries: readonly ListedPerson[],
  askers: readonly string[],
): NamedPerson[] {
  const names = titles.flatMap((title) => namesInTitle(title, entries, askers))
  return namesTold(names, texts, entries)
    .filter((name) => !isNobody(name, texts))
    .map((name) => checkName(name, entries))
}

/** What can be names in a title, but for those that the list hides. Whether they are, texts tell. */
export const namesInTitle = (
  title: string,
  entries: readonly ListedPerson[],
  askers: readonly string[],
): string[] =>
  piecesOf(title)
    .map((piece) => wholeName(piece) || firstWords(piece))
    .filter((name) => !name.split(/\s+/).every((word) => WHEN_AND_HOW.has(word.toLowerCase())))
    .filter((name) => partsOf({ real_value: name, pseudonym: '' }).length > 0)
    .filter((name) => namesSomebody(name, askers) && checkName(name, entries).stays)

/**
 * "In Leeds", "during Covid", "the NHS", "eine Lehrerin". Not "a", "am", "als" or "en", which stand before names in one
 * language or another.
 */
const NOBODY_BEFORE = /(?<!\p{L})(?:during|eine[mnr]?|im|in|in der|the)\s+$/iu

/** "In Anna’s account", "the Anna interview". */
const SOMEBODY_AFTER = new RegExp(
  `^(?:['’]s(?!\\p{L})|\\s+(?:account|case|data|extract|material|story|${NO_PERSON.source}))`,
  'iu',
)

/** Whether a title tells a place, a time or what somebody is. Somebody can confide in Anna now and then. */
function isNobody(name: string, texts: readonly string[]): boolean {
  const entries = [{ real_value: name, pseudonym: '…' }]
  const places = texts.flatMap((text) =>
    namesIn(text, entries).map(
      ({ start, end }) =>
        NOBODY_BEFORE.test(text.slice(Math.max(0, start - 20), start)) &&
        !SOMEBODY_AFTER.test(text.slice(end, end + 20)),
    ),
  )
  const without = places.filter((isNobodys) => isNobodys).length
  return without > 1 && without * 4 >= places.length
}

/** Not those in addresses and names of files, such as "anna_1.wav". */
const SMALL_WORD =
  /(?<![\p{L}\p{M}\p{N}_@#.-])\p{Ll}[\p{L}\p{M}]*(?:-\p{Ll}[\p{L}\p{M}]*)*(?![\p{L}\p{M}\p{N}_@]|\.\p{L})/gu
/** Within a sentence, only names have one, but for German. */
const CAPITAL_WITHIN = /(?<=\p{Ll},?\s)\p{Lu}[\p{L}\p{M}]+(?:-[\p{L}\p{M}]+)*/gu

/** "Anna-Lena", but not "Night-shift". */
const TWO_NAMES = /-\p{Lu}/u

function wordCounts(texts: readonly string[], word: RegExp): ReadonlyMap<string, number> {
  const counts = new Map<string, number>()
  for (const found of texts.flatMap((text) => text.match(word) ?? [])) {
    // "Walk-through" is one word in a title, and "night-shift" may be two.
    for (const one of new Set([found, found.replace(/-.*/, '')])) {
      counts.set(one, (counts.get(one) ?? 0) + 1)
    }
  }
  return counts
}

/** Those that the list leaves standing in texts, in whole or in part. */
function namesTold(
  names: readonly string[],
  texts: readonly string[],
  entries: readonly ListedPerson[],
): string[] {
  if (names.length === 0) return []
  const small = wordCounts(texts, SMALL_WORD)
  const capital = wordCounts(texts, CAPITAL_WITHIN)
  // Nobody is called "Morning Shift" where others speak of the morning and of shifts. "Hope" can be a name all the same,
  // and speech recognition writes "anna" now and then.
  const isOrdinary = (word: string) =>
    (small.get(word.toLowerCase()) ?? 0) > (capital.get(word) ?? 0) &&
    !isAlsoWords(word) &&
    !TWO_NAMES.test(word)
  const sought = [...new Set(names)].map((name) => {
    const words = name.split(/\s+/).filter((word) => !isOrdinary(word))
    const entry: ListedPerson = {
      real_value: words.join(' '),
      pseudonym: '…',
      category: 'person',
    }
    return { name, entry }
  })
  const all = [...entries, ...sought.map(({ entry }) => entry)]
  const standing = new Set<unknown>([
    ...texts.flatMap((text) => namesIn(text, all).map(({ entry }) => entry)),
    ...standingParts(all, texts, []).flatMap(({ of }) => of),
  ])
  return sought
    .filter(({ entry }) => partsOf(entry).length > 0)
    .filter(({ entry }) => standing.has(entry) || standing.has(entry.real_value))
    .map(({ name }) => name)
}
