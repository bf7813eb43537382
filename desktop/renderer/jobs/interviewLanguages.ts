/** What can be chosen besides English, by code, in the order of the lists. */
export const OTHER_LANGUAGES: ReadonlyMap<string, string> = new Map([
  ['de', 'German'],
  ['fr', 'French'],
  ['es', 'Spanish'],
  ['it', 'Italian'],
  ['nl', 'Dutch'],
  ['pt', 'Portuguese'],
  ['pl', 'Polish'],
  ['sv', 'Swedish'],
  ['da', 'Danish'],
  ['no', 'Norwegian'],
  ['fi', 'Finnish'],
  ['tr', 'Turkish'],
  ['ar', 'Arabic'],
  ['hi', 'Hindi'],
  ['ur', 'Urdu'],
  ['zh', 'Chinese'],
  ['ja', 'Japanese'],
  ['ko', 'Korean'],
  ['ru', 'Russian'],
  ['uk', 'Ukrainian'],
])

/** Every choice there is, in the order of a single list. */
export const LANGUAGES: ReadonlyMap<string, string> = new Map([
  ['auto', 'Detect automatically'],
  ['en', 'English'],
  ...OTHER_LANGUAGES,
])

export const languageName = (code: string): string => LANGUAGES.get(code) ?? code

/** A code that no list has is left to be detected. */
export const listedLanguage = (code: string | null | undefined): string =>
  code && LANGUAGES.has(code) ? code : 'auto'
