import { existsSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { calendarDay } from '../../shared/plain/calendarDay'
import { twoDigits } from '../../shared/plain/formatTimestamp'

const LONGEST_LABEL = 80
const LONGEST_TITLE = 60

/** File systems take 255 bytes, and a letter of many scripts has three. The rest is for time and extension. */
const LONGEST_LABEL_BYTES = 200

/** The local time to the minute: "2026-10-04 09.26". */
function exportStamp(moment = new Date()): string {
  const time = [moment.getHours(), moment.getMinutes()].map(twoDigits)
  return `${calendarDay(moment)} ${time.join('.')}`
}

/** A long title is cut, so that the name still tells what the file is. */
export const titledLabel = (title: string, content: string): string =>
  `${[...title].slice(0, LONGEST_TITLE).join('').trim()} ${content}`

const PSEUDONYMISED = ', pseudonymised'

/** Beside the same file with real names, the wrong one is soon sent. */
export const labelWithNames = (label: string, anonymised: boolean | undefined): string =>
  anonymised ? label + PSEUDONYMISED : label

export const exportFileName = (label: string, extension: string, moment?: Date): string =>
  `${exportFolderName(label, moment)}.${extension}`

function exportFolderName(label: string, moment?: Date): string {
  const ending = label.endsWith(PSEUDONYMISED) ? PSEUDONYMISED : ''
  const plain = label
    .slice(0, label.length - ending.length)
    .replace(/[\\/:*?"<>|]+/g, ' ')
    .replace(/\s+/g, ' ')
    // File managers hide what begins with a full stop.
    .replace(/^[ .]+/, '')
    .trim()
  const characters = [...plain].slice(0, LONGEST_LABEL)
  const longest = LONGEST_LABEL_BYTES - ending.length
  while (Buffer.byteLength(characters.join('')) > longest) characters.pop()
  return `${characters.join('') || 'Export'}${ending} ${exportStamp(moment)}`
}

/** A path in the folder at which nothing stands yet. The folder itself is the caller's to make. */
export const exportPath = (
  folder: string,
  label: string,
  extension: string,
  moment?: Date,
): string => freePath(folder, exportFolderName(label, moment), `.${extension}`)

export const exportFolderPath = (folder: string, label: string, moment?: Date): string =>
  freePath(folder, exportFolderName(label, moment), '')

/** Paths at which something will stand once its export is done. */
const promised = new Set<string>()

function freePath(folder: string, name: string, ending: string): string {
  const isTaken = (path: string) => promised.has(path) || existsSync(path)
  let path = join(folder, name + ending)
  for (let copy = 2; isTaken(path); copy++) path = join(folder, `${name} (${copy})${ending}`)
  return path
}

/** Keeps a path from other exports for as long as what will stand there is being written. */
export async function whilePromised<Result>(
  path: string,
  write: () => Promise<Result>,
): Promise<Result> {
  promised.add(path)
  try {
    return await write()
  } finally {
    promised.delete(path)
  }
}

/** The folders in which exports are being written. */
export const foldersInUse = (): string[] => [...new Set([...promised].map(dirname))]
