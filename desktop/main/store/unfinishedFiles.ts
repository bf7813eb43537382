import { readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { projectDir } from './dataFolder'
import { unlessMissing } from './jsonFiles'
import { logFailure } from './logFailure'

const UUID = '[\\da-f]{8}(?:-[\\da-f]{4}){3}-[\\da-f]{12}'

/**
 * How a file is called until it is whole, and what is only lent: a worker's copy of an interview, from which its
 * speakers are taken, and the second name of a recording while that is converted.
 */
const UNFINISHED = new RegExp(`\\.(?:part|diarised\\.json)$|-processed\\.${UUID}\\.`)

/**
 * What an export keeps beside its file until that is done, and the file itself until it is whole. They hold the
 * words as spoken, and the folder is handed on; but it is the researcher's, so that only these very names go.
 */
const OF_EXPORT = new RegExp(
  `^(?:\\.export-${UUID}\\.json|\\.document-${UUID}|.+\\.[\\da-f]{8}\\.part)$`,
)

/** The same for a file by its name from the project folder; ".tmp" is what a killed write left behind. */
export const isUnfinished = (file: string): boolean =>
  UNFINISHED.test(file) || file.endsWith('.tmp') || file.split('/').some((at) => OF_EXPORT.test(at))

/** Paths of what imports and workers have begun in a folder, under names with this beginning. */
export const unfinishedFiles = (folder: string, beginning = ''): string[] =>
  (unlessMissing(() => readdirSync(folder)) ?? [])
    .filter((name) => name.startsWith(beginning) && UNFINISHED.test(name))
    .map((name) => join(folder, name))

/** Once, at start-up, when nothing is being written: what the end of the last session cut short. */
export function removeUnfinishedFiles(projectId: string): void {
  const folder = projectDir(projectId)
  const files = unlessMissing(() => readdirSync(folder, { recursive: true, encoding: 'utf8' }))
  for (const file of files ?? []) {
    if (isUnfinished(file) && !file.startsWith('exports')) remove(join(folder, file))
  }
  removeUnfinishedExports(join(folder, 'exports'))
}

/** Only while no export is being written there. */
export function removeUnfinishedExports(folder: string): void {
  const names = unlessMissing(() => readdirSync(folder)) ?? []
  for (const name of names.filter((each) => OF_EXPORT.test(each))) remove(join(folder, name))
}

function remove(path: string): void {
  try {
    rmSync(path, { recursive: true })
  } catch (error) {
    logFailure('An unfinished file stays for now', error)
  }
}
