import { readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { projectDir } from './dataFolder'
import { unlessMissing } from './jsonFiles'

/** How a file is called until it is whole, and a worker's copy of an interview, which only lends its speakers. */
const UNFINISHED = /\.(part|diarised\.json)$/

/** The same for a file by its name from the project folder; ".tmp" is what a killed write left behind. */
export const isUnfinished = (file: string): boolean =>
  UNFINISHED.test(file) || file.endsWith('.tmp')

/** Paths of what imports and workers have begun in a folder, under names with this beginning. */
export const unfinishedFiles = (folder: string, beginning = ''): string[] =>
  (unlessMissing(() => readdirSync(folder)) ?? [])
    .filter((name) => name.startsWith(beginning) && UNFINISHED.test(name))
    .map((name) => join(folder, name))

/** Once, at start-up, when nothing is being written: what the end of the last session cut short. */
export function removeUnfinishedFiles(projectId: string): void {
  const folders = ['audio', 'transcripts'].map((name) => join(projectDir(projectId), name))
  for (const path of folders.flatMap((folder) => unfinishedFiles(folder))) {
    try {
      rmSync(path)
    } catch (error) {
      console.error('[kelpwick] An unfinished file stays for now:', error)
    }
  }
}
