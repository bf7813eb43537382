import { searchPattern } from './textPattern'

/** Tells whether texts hold what is searched for, in any letter case and however it was written; a blank search is in all. */
export function finder(search: string): (...texts: readonly (string | undefined)[]) => boolean {
  const wanted = new RegExp(searchPattern(search.trim()), 'iu')
  return (...texts) => wanted.test(texts.join(' '))
}
