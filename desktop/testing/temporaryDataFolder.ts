import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach } from 'vitest'
import { closeDatabase, openDatabase } from '../main/store/database'
import { setDataFolder, userDataDir } from '../main/store/dataFolder'

/** Gives every test of a file an empty data folder of its own with an open database. */
export function temporaryDataFolder(): void {
  beforeEach(() => {
    setDataFolder(mkdtempSync(join(tmpdir(), 'kelpwick-test-')))
    openDatabase()
  })
  afterEach(() => {
    closeDatabase()
    rmSync(userDataDir(), { recursive: true, force: true })
  })
}
