/*
 * Builds a small data folder before each test, runs the maintenance on it with different markers,
 * and compares the names that are left. The wait for a process is also tested by itself, with ids
 * that end it at once and with a process that goes on running.
 */
import { spawn, spawnSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { CACHE_CLEAR_MARKER, CACHE_DIRS, RESET_MARKER } from './dataFolderFiles'
import { runStartupMaintenance, waitForProcessExit } from './startupMaintenance'

let folder: string
const kept = ['.hidden', 'Local Storage', 'SingletonLock', 'kelpwick.db', 'projects']

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'kelpwick-test-'))
  for (const name of [...CACHE_DIRS, 'Local Storage', 'projects/one']) {
    mkdirSync(join(folder, name), { recursive: true })
  }
  for (const name of [
    '.hidden',
    'SingletonLock',
    'kelpwick.db',
    'Cache/data_0',
    'projects/one/a',
  ]) {
    writeFileSync(join(folder, name), name)
  }
})
afterEach(() => rmSync(folder, { recursive: true }))

/**
 * A reset reports the caches as cleared too, since their folders go with the rest.
 */
const cases: [rule: string, markers: string[], left: string[], reset: boolean, caches: boolean][] =
  [
    ['nothing happens without a marker', [], [...kept, ...CACHE_DIRS], false, false],
    ['only the caches go when only they were asked for', [CACHE_CLEAR_MARKER], kept, false, true],
    ['a reset leaves the lock alone', [RESET_MARKER], ['SingletonLock'], true, true],
    [
      'a reset takes both markers',
      [RESET_MARKER, CACHE_CLEAR_MARKER],
      ['SingletonLock'],
      true,
      true,
    ],
  ]
for (const [rule, markers, left, reset, cachesCleared] of cases) {
  test(rule, () => {
    for (const marker of markers) writeFileSync(join(folder, marker), '{}')
    // Only the first flag is read. Nothing follows it, which gives process 0, and that is not
    // waited for. The parent named in the second is alive and would cost the full 15 s and add a
    // problem.
    const args = ['node', 'main.js', '--kw-wait-for-exit=', `--kw-wait-for-exit=${process.ppid}`]
    expect(runStartupMaintenance(folder, args)).toEqual({ reset, cachesCleared, problems: [] })
    expect(readdirSync(folder).sort()).toEqual([...left].sort())
  })
}

test('only the end of another process is waited for', () => {
  const ended = spawnSync(process.execPath, ['-e', '']).pid
  // The first five are turned away without a probe. The last process has ended by the time
  // spawnSync returns, so the first probe finds it gone.
  for (const pid of [0, -1, 1.5, Number.NaN, process.pid, ended]) {
    expect(waitForProcessExit(pid, 60_000)).toBe(true)
  }
  const running = spawn('sleep', ['60'])
  // With 50 ms between probes about three fit into 120 ms, and each finds the process alive.
  expect(waitForProcessExit(running.pid as number, 120)).toBe(false)
  running.kill()
})
