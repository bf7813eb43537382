import { execFileSync } from 'node:child_process'
import { existsSync, readdirSync, rmSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'
import { CACHE_CLEAR_MARKER, CACHE_DIRS, RESET_MARKER } from './dataFolderFiles'
import { WAIT_FOR_EXIT_FLAG } from './relaunch'

/** Milliseconds that the process which asked for this start has for its own end. */
const EXIT_TIMEOUT = 15_000
const PROBE_PERIOD = 50

interface MaintenanceResult {
  /** True when the data folder was emptied. */
  reset: boolean
  cachesCleared: boolean
  /** One line for each thing that went wrong, in the order met. */
  problems: string[]
}

/**
 * Finishes what the last session was asked to delete and could not, because it was using it. Blocks until
 * done, so that nothing opens a file that is about to go.
 */
export function runStartupMaintenance(
  dataFolder: string,
  args: readonly string[],
  { bundleId }: { bundleId?: string } = {},
): MaintenanceResult {
  const result: MaintenanceResult = { reset: false, cachesCleared: false, problems: [] }
  const marked = (marker: string) => existsSync(join(dataFolder, marker))
  const reset = marked(RESET_MARKER)
  if (!reset && !marked(CACHE_CLEAR_MARKER)) return result

  const flag = args.find((arg) => arg.startsWith(WAIT_FOR_EXIT_FLAG))
  if (flag) {
    const pid = Number(flag.slice(WAIT_FOR_EXIT_FLAG.length))
    if (!waitForProcessExit(pid, EXIT_TIMEOUT)) {
      result.problems.push(`previous process ${pid} did not exit within 15 s`)
    }
  }

  const remove = (name: string) => {
    const path = join(dataFolder, name)
    attempt(result.problems, path, () => rmSync(path, { recursive: true, force: true }))
  }
  if (reset) {
    for (const name of entriesToReset(dataFolder, result.problems)) remove(name)
    if (bundleId) forgetAppDefaults(bundleId)
    remove(RESET_MARKER)
  } else {
    for (const name of CACHE_DIRS) remove(name)
  }
  remove(CACHE_CLEAR_MARKER)
  return { ...result, reset, cachesCleared: true }
}

/** All but the marker, which goes last, and the lock that this process holds. */
function entriesToReset(dataFolder: string, problems: string[]): string[] {
  const names = attempt(problems, dataFolder, () => readdirSync(dataFolder)) ?? []
  return names.filter((name) => name !== RESET_MARKER && !name.startsWith('Singleton'))
}

function attempt<Value>(problems: string[], path: string, act: () => Value): Value | undefined {
  try {
    return act()
  } catch (error) {
    problems.push(`${path}: ${(error as Error).message}`)
  }
}

/** Blocks until the process is gone (true) or the time is up (false). */
export function waitForProcessExit(pid: number, timeoutMs: number): boolean {
  if (!Number.isInteger(pid) || pid <= 0 || pid === process.pid) return true
  const deadline = Date.now() + timeoutMs
  const clock = new Int32Array(new SharedArrayBuffer(4))
  while (Date.now() < deadline) {
    if (!processExists(pid)) return true
    Atomics.wait(clock, 0, 0, PROBE_PERIOD)
  }
  return false
}

function processExists(pid: number): boolean {
  try {
    process.kill(pid, 0)
    return true
  } catch (error) {
    return (error as NodeJS.ErrnoException).code !== 'ESRCH'
  }
}

/** On a Mac the system keeps settings and window state of its own for an application. */
function forgetAppDefaults(bundleId: string): void {
  if (process.platform !== 'darwin') return
  const savedState = join(homedir(), 'Library/Saved Application State', `${bundleId}.savedState`)
  const ignored: string[] = []
  attempt(ignored, bundleId, () =>
    execFileSync('/usr/bin/defaults', ['delete', bundleId], { stdio: 'ignore', timeout: 5000 }),
  )
  attempt(ignored, savedState, () => rmSync(savedState, { recursive: true, force: true }))
}
