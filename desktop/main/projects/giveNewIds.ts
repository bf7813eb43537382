import { readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { isUuid } from '../store/dataFolder'
import { HISTORY_FOLDER, INDEX_FILE } from '../store/historySteps'
import { nullIfMissing } from '../store/jsonFiles'
import { FILES_WITH_IDS, type NewIds, stepWithNewIds, withNewIds } from './withNewIds'

/** Makes a copied project's files and undo steps name the copy's own interviews, one after another. */
export async function giveNewIds(folder: string, ids: NewIds): Promise<void> {
  const interviews = await filesIn(folder, 'transcripts')
  for (const file of [...FILES_WITH_IDS, ...interviews]) {
    await rewrite(join(folder, file), (text) => withNewIds(file, text, ids))
  }
  for (const file of await filesIn(folder, HISTORY_FOLDER)) {
    if (file === INDEX_FILE) continue
    const isStep = isUuid(file.slice(HISTORY_FOLDER.length + 1, -'.json'.length))
    await rewrite(join(folder, file), (text) => (isStep ? stepWithNewIds(text, ids) : null))
  }
}

async function filesIn(folder: string, inside: string): Promise<string[]> {
  const path = join(folder, inside)
  const entries = await readdir(path, { withFileTypes: true }).catch(nullIfMissing)
  return (entries ?? []).filter((entry) => entry.isFile()).map(({ name }) => `${inside}/${name}`)
}

/**
 * Null removes the file. Each byte is read as one character, which is quick, and enough: ids hold none that takes more.
 */
async function rewrite(path: string, change: (text: string) => string | null): Promise<void> {
  const text = await readFile(path, 'latin1').catch(nullIfMissing)
  if (text === null) return
  const changed = change(text)
  if (changed === null) await rm(path)
  else if (changed !== text) await writeFile(path, changed, 'latin1')
}
