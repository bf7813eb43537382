import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished, vi } from 'vitest'
import { startApplication } from '../main/app/startApplication'
import { forgetApplication } from './forgetApplication'
import { MemoryShell, type MemoryWindow } from './MemoryShell'

export interface OpenApplication {
  readonly shell: MemoryShell
  readonly page: MemoryWindow
}

let open: MemoryShell | undefined

/** The application with its page, in an empty data folder of its own. */
export async function openApplication(): Promise<OpenApplication> {
  const dataFolder = mkdtempSync(join(tmpdir(), 'kelpwick-test-'))
  vi.stubEnv('KELPWICK_TEST_DATA', dataFolder)
  onTestFinished(() => {
    endAbruptly()
    vi.unstubAllEnvs()
    rmSync(dataFolder, { recursive: true, force: true, maxRetries: 5 })
  })
  return start()
}

/** As after a power cut: nothing is told that the application ends. */
export async function restartAfterCrash(): Promise<OpenApplication> {
  endAbruptly()
  return start()
}

function endAbruptly(): void {
  if (open) open.ended = true
  forgetApplication()
}

async function start(): Promise<OpenApplication> {
  const shell = new MemoryShell()
  open = shell
  await startApplication(shell)
  return { shell, page: shell.window as MemoryWindow }
}
