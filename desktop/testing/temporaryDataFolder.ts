import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach } from 'vitest'
import { setInstallation } from '../main/jobs/installation'
import { openDatabase } from '../main/store/database'
import { setDataFolder, userDataDir } from '../main/store/dataFolder'
import { forgetApplication } from './forgetApplication'

const desktop = new URL('..', import.meta.url).pathname

/** Gives every test of a file an empty data folder of its own with an open database. */
export function temporaryDataFolder(): void {
  setInstallation({ packaged: false, applicationFolder: desktop, resourcesFolder: desktop })
  beforeEach(() => {
    // A file without a data folder may have run before in the same process.
    forgetApplication()
    setDataFolder(mkdtempSync(join(tmpdir(), 'kelpwick-test-')))
    openDatabase()
  })
  afterEach(() => {
    forgetApplication()
    rmSync(userDataDir(), { recursive: true, force: true, maxRetries: 5 })
  })
}
