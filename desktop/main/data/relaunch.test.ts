/*
 * Schedules a relaunch while a page has unsaved work, a worker runs and the lock is held, and
 * checks that the application still ends without asking anything.
 */
import type { ChildProcess } from 'node:child_process'
import { expect, onTestFinished, test, vi } from 'vitest'
import { MemoryShell, type MemoryWindow } from '../../testing/MemoryShell'
import { createWindow } from '../app/createWindow'
import { running } from '../jobs/runningWorkers'
import { scheduleRelaunch, WAIT_FOR_EXIT_FLAG } from './relaunch'

test('a relaunch waits for this process alone, and no window holds it back', async () => {
  const shell = new MemoryShell()
  await createWindow(shell, () => {})
  const page = shell.window as MemoryWindow
  page.unsaved = true
  running.set('job', { process: {} as ChildProcess })
  onTestFinished(() => running.clear())
  shell.locked = true
  // The flag for process 7 stands for an earlier relaunch. It has to give way to one with the
  // present process, while --other is passed on.
  vi.stubGlobal('process', {
    ...process,
    argv: ['node', 'main.js', `${WAIT_FOR_EXIT_FLAG}7`, '--other'],
  })
  scheduleRelaunch(shell)
  expect(shell.locked).toBe(false)
  expect(shell.relaunchArguments).toEqual(['--other', `${WAIT_FOR_EXIT_FLAG}${process.pid}`])
  await expect.poll(() => shell.ended).toBe(true)
  expect([page.closed, shell.boxes]).toEqual([true, []])
})
