import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { closeDatabase, openDatabase } from '../../desktop/main/store/database'
import { setDataFolder } from '../../desktop/main/store/dataFolder'
import { type MadeStudy, makeStudy } from '../study/makeStudy'

let made: (MadeStudy & { dataFolder: string }) | undefined

/** A study of 100 interviews in an open database of its own, made when the first benchmark asks for it. */
export function largeStudy(): MadeStudy {
  if (made) {
    // Another benchmark may have opened a study of its own meanwhile.
    setDataFolder(made.dataFolder)
    openDatabase()
    return made
  }
  console.log('Making a study of 100 interviews …')
  const dataFolder = mkdtempSync(join(tmpdir(), 'kelpwick-bench-'))
  try {
    setDataFolder(dataFolder)
    openDatabase()
    made = { ...makeStudy(), dataFolder }
    return made
  } catch (error) {
    remove(dataFolder)
    throw error
  }
}

export function removeLargeStudy(): void {
  if (made) remove(made.dataFolder)
  made = undefined
}

function remove(dataFolder: string): void {
  closeDatabase()
  rmSync(dataFolder, { recursive: true, force: true })
}
