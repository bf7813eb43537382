import { readdir, rm, rmdir } from 'node:fs/promises'
import { join } from 'node:path'

/** Removes all that can be removed: one stuck file doesn't keep the others. What is left is for the caller to see. */
export async function removeFolder(folder: string): Promise<void> {
  for (const entry of await readdir(folder, { withFileTypes: true }).catch(() => [])) {
    const path = join(folder, entry.name)
    if (entry.isDirectory()) await removeFolder(path)
    else await rm(path, { force: true }).catch(() => {})
  }
  // A link to a folder is removed as a file is.
  await rmdir(folder).catch(() => rm(folder).catch(() => {}))
}
