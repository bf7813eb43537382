import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { userDataDir } from '../main/store/dataFolder'
import { setSetting } from '../main/store/settings'

/** Puts shell scripts in the place of the worker's steps, each by its name without ".py". */
export function standInWorker(steps: Record<string, string>): void {
  const folder = join(userDataDir(), 'worker')
  mkdirSync(folder, { recursive: true })
  for (const [name, script] of Object.entries(steps)) {
    writeFileSync(join(folder, `${name}.py`), script)
  }
  setSetting('worker_dir', folder)
  setSetting('python_path', '/bin/sh')
  setSetting('transcription_engine', 'mock')
}
