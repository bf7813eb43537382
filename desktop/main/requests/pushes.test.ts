import { expect, test } from 'vitest'
import { MemoryShell, type MemoryWindow } from '../../testing/MemoryShell'
import { createWindow } from '../app/createWindow'
import { reportExportProgress } from './pushes'

test('an export reports whatever its worker says as a fraction and a text', async () => {
  const desktop = new MemoryShell()
  await createWindow(desktop, () => {})
  const window = desktop.window as MemoryWindow
  const reports = [{}, { progress: '1', message: 3 }, { progress: 1.7 }, { progress: -0.2 }]
  for (const report of [...reports, { progress: 0.5, message: 'Writing' }]) {
    reportExportProgress({ window, desktop }, 'study', 'docx', report)
  }
  const received = window.received as { payload: { progress: number; message: string } }[]
  const told = received.map(({ payload }) => [payload.progress, payload.message])
  expect(told).toEqual([
    [0, ''],
    [0, ''],
    [1, ''],
    [0, ''],
    [0.5, 'Writing'],
  ])
})
