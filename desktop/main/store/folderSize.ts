import { readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'

interface FolderTotal {
  bytes: number
  files: number
}

/** What lies in a folder and the folders in it. Links, and what can't be read, count as nothing. */
export async function folderSize(folder: string): Promise<FolderTotal> {
  const total: FolderTotal = { bytes: 0, files: 0 }
  for (const entry of await readdir(folder, { withFileTypes: true }).catch(() => [])) {
    const path = join(folder, entry.name)
    const found = entry.isDirectory()
      ? await folderSize(path)
      : entry.isFile() && (await stat(path).catch(() => undefined))
    if (!found) continue
    total.bytes += 'bytes' in found ? found.bytes : found.size
    total.files += 'files' in found ? found.files : 1
  }
  return total
}
