import { escapeRegExp } from '../../shared/plain/escapeRegExp'

const NOT_ALLOWED =
  'Kelpwick is not allowed to open a file it needs. Check the folder’s permissions in Finder.'

/** What the code of a failed file operation means to the person at the screen. */
const BY_CODE = new Map([
  ['ENOENT', 'A file Kelpwick needs could not be found on this Mac.'],
  ['EACCES', NOT_ALLOWED],
  ['EPERM', NOT_ALLOWED],
  ['ENOSPC', 'This Mac has run out of space. Free some space, then try again.'],
])

const TRANSPORT = /^Error invoking remote method '[^']*':\s*(?:Error:\s*)?/
const PATH = /(['"]?)\/(?:Users|Volumes|private|var|tmp|Applications|Library|opt)\/[^\s'"]*\1?/g

/** Paths in the data folder, which can have blanks in them. */
let dataPath: RegExp | undefined

/** From now on no sentence shows where the data folder is. */
export function hideDataFolder(folder: string): void {
  const start = escapeRegExp(folder)
  dataPath = new RegExp(`(['"])${start}(?:(?!\\1).)*\\1|${start}[^\\s'"]*`, 'g')
}

/** The sentence to show for the text of a failure. */
export function errorWords(text: string): string {
  const cleaned = text.replace(TRANSPORT, '').trim()
  const byCode = BY_CODE.get(/^(E[A-Z]+):/.exec(cleaned)?.[1] ?? '')
  if (byCode) return byCode
  const hidden = dataPath ? cleaned.replace(dataPath, 'a file on this Mac') : cleaned
  const words = hidden
    .replace(PATH, 'a file on this Mac')
    .replace(/\s{2,}/g, ' ')
    .trim()
  return words || 'Something went wrong. Please try again.'
}

/** The sentence to show for anything that was caught. */
export const friendlyError = (failure: unknown): string =>
  errorWords(failure instanceof Error ? failure.message : String(failure))
