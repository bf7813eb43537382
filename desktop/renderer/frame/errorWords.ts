import { escapeRegExp } from '../../shared/plain/escapeRegExp'

const NOT_ALLOWED =
  'Kelpwick is not allowed to open a file it needs. Check the folder’s permissions in Finder.'

const FULL = 'This Mac has run out of space. Free some space, then try again.'
const READ_ONLY =
  'Kelpwick can’t write to this disk. Make it writable or choose another one, then try again.'
const DISK_FAILS =
  'The disk could not be read or written. Check that it is connected and works, then try again.'
const IN_THE_WAY =
  'A file is in the place of a folder that Kelpwick needs, or a folder in the place of a file. Move it elsewhere, then try again.'
const DAMAGED_RECORDS =
  'Nothing was deleted. The file kelpwick.db in Kelpwick’s data folder is damaged. Put a copy of it back from a backup of this computer, then start Kelpwick again.'

/** What the code of a failed file operation means to the person at the screen. */
const BY_CODE = new Map([
  ['ENOENT', 'A file Kelpwick needs could not be found on this Mac.'],
  ['EACCES', NOT_ALLOWED],
  ['EPERM', NOT_ALLOWED],
  ['ENOSPC', FULL],
  ['EDQUOT', FULL],
  ['EFBIG', 'This file is too large for the disk. Choose another disk, then try again.'],
  ['EROFS', READ_ONLY],
  ['EEXIST', IN_THE_WAY],
  ['ENOTDIR', IN_THE_WAY],
  ['EISDIR', IN_THE_WAY],
  ['EIO', DISK_FAILS],
  ['EBUSY', 'Another program is using a file Kelpwick needs. Close it there, then try again.'],
])

/** The same from the database, which has no codes in its words. */
const BY_WORDS = new Map([
  ['database or disk is full', FULL],
  ['attempt to write a readonly database', READ_ONLY],
  ['unable to open database file', NOT_ALLOWED],
  ['disk I/O error', DISK_FAILS],
  ['database disk image is malformed', DAMAGED_RECORDS],
  ['file is not a database', DAMAGED_RECORDS],
  ['database is locked', 'Another program uses Kelpwick’s data. Close it, then try again.'],
])

const TRANSPORT = /^Error invoking remote method '[^']*':\s*(?:Error:\s*)?/
const PATH = /(['"]?)\/(?:Users|Volumes|private|var|tmp|Applications|Library|opt)\/[^\s'"]*\1?/g

/** The researcher is asked to mend this file, and so has to know which one it is. */
const DAMAGED = /^Could not read .*[\\/]([^\\/]+): (?=the file exists but is not valid JSON)/

/** Here too: what has to be moved is called by its name. */
const NO_FOLDER = /^EEXIST: .*, mkdir '.*[\\/]([^\\/]+)'$/

/** Paths in the data folder, which can have blanks in them. */
let dataPath: RegExp | undefined

/** From now on no sentence shows where the data folder is. */
export function hideDataFolder(folder: string): void {
  const start = escapeRegExp(folder)
  dataPath = new RegExp(`(['"])${start}(?:(?!\\1).)*\\1|${start}[^\\s'"]*`, 'g')
}

/** The sentence to show for the text of a failure, or for each of several that are listed with their names. */
export const errorWords = (text: string): string =>
  wordsOf(text.replace(/^(- .+?: )(.+)$/gm, (_, name, failure) => name + wordsOf(failure)))

function wordsOf(text: string): string {
  const cleaned = text.replace(TRANSPORT, '').trim()
  const inTheWay = NO_FOLDER.exec(cleaned)?.[1]
  if (inTheWay) {
    return `Something else named “${inTheWay}” is where Kelpwick needs a folder. Move it elsewhere, then try again.`
  }
  const known = BY_WORDS.get(cleaned) ?? BY_CODE.get(/^(E[A-Z]+):/.exec(cleaned)?.[1] ?? '')
  if (known) return known
  const named = cleaned.replace(DAMAGED, 'Could not read “$1” in this project’s folder: ')
  const hidden = dataPath ? named.replace(dataPath, 'a file on this Mac') : named
  const words = hidden
    .replace(PATH, 'a file on this Mac')
    .replace(/\s{2,}/g, ' ')
    .trim()
  return words || 'Something went wrong. Please try again.'
}

/** The sentence to show for anything that was caught. */
export const friendlyError = (failure: unknown): string =>
  errorWords(failure instanceof Error ? failure.message : String(failure))
