import { randomUUID } from 'node:crypto'
import { mkdirSync, readdirSync, statSync, writeFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { isUuid, projectsRoot, userDataDir } from '../store/dataFolder'
import { readIfThere } from '../store/jsonFiles'
import { logFailure } from '../store/logFailure'

const PREFIX = 'restore-'

export const isScratchFolder = (name: string): boolean =>
  name.startsWith(PREFIX) && isUuid(name.slice(PREFIX.length))

/** Holds a copy while it is made, on the disk of the projects: there a finished one only has to be renamed. */
export async function inScratchFolder<Result>(
  work: (folder: string) => Promise<Result>,
): Promise<Result> {
  const isSameDisk = statSync(projectsRoot()).dev === statSync(userDataDir()).dev
  const folder = join(isSameDisk ? userDataDir() : projectsRoot(), PREFIX + randomUUID())
  mkdirSync(folder)
  try {
    return await work(folder)
  } finally {
    await remove(folder)
  }
}

/** In a scratch folder: the path of a file outside it that is to go as well, unless it is finished. */
const OUTSIDE = 'outside'

export const noteOutside = (scratch: string, path: string): void =>
  writeFileSync(join(scratch, OUTSIDE), path)

/** What can't be removed now goes at the next start. */
const remove = (path: string, recursive = true) =>
  rm(path, { recursive, force: true }).catch((error) =>
    logFailure('Could not remove an unfinished copy', error),
  )

/** Once, at start-up: what was being copied when the last session was ended by force. */
export async function removeAbandonedCopies(): Promise<void> {
  const abandoned = [userDataDir(), projectsRoot()].flatMap((folder) =>
    readdirSync(folder)
      .filter(isScratchFolder)
      .map((name) => join(folder, name)),
  )
  for (const folder of abandoned) {
    const outside = readIfThere(join(folder, OUTSIDE))
    if (outside) await remove(outside, false)
    await remove(folder)
  }
}
