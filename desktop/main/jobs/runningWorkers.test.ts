import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { closeDatabase, openDatabase } from '../store/database'
import { getJob, insertJob, updateJob } from '../store/jobs'
import { createProject } from '../store/projects'
import {
  cancelledJobs,
  cancelWorker,
  isWorkerRunning,
  killAllWorkers,
  running,
  runningWorkerCount,
  runningWorkersForProject,
} from './runningWorkers'

temporaryDataFolder()

/** A worker that goes on talking while it is asked to end. */
const TALKATIVE = `process.on('SIGTERM', () => setTimeout(process.exit, 50))
setInterval(() => console.log('{"progress":0.5}'), 1)`

async function start(jobId: string): Promise<ChildProcess> {
  const worker = spawn(process.execPath, ['-e', TALKATIVE])
  await once(worker.stdout, 'data')
  running.set(jobId, worker)
  return worker
}

function addJob(id: string, project_id: string): void {
  insertJob({ id, project_id, kind: 'transcribe', label: null, params_json: null })
  updateJob(id, { status: 'running' })
}

test('a worker counts for its study alone, and is cancelled once', async () => {
  const study = createProject({ title: 'Tides' }).id
  addJob('job', study)
  const workers = [
    await start('job'),
    await start(`once-${study}-1k`),
    await start(`once-${study}0-1k`),
    await start('once-none-1k'),
    await start('a job whose study was deleted'),
  ]
  expect(runningWorkerCount()).toBe(5)
  expect(runningWorkersForProject(study)).toBe(2)

  const ended = workers.map((worker) => once(worker, 'close'))
  expect([cancelWorker('job'), cancelWorker('job')]).toEqual([true, false])
  expect([isWorkerRunning('job'), cancelledJobs.has('job')]).toEqual([false, true])
  killAllWorkers()
  await Promise.all(ended)
})

test('after quitting, nothing a worker says reaches the closed database', async () => {
  addJob('job', createProject({ title: 'Tides' }).id)
  const worker = await start('job')
  worker.stdout?.on('data', () => updateJob('job', { progress: 0.5 }))
  const ended = once(worker, 'close')
  killAllWorkers()
  closeDatabase()
  await ended
  expect(runningWorkerCount()).toBe(0)
  openDatabase()
  expect(getJob('job')).toMatchObject({ status: 'cancelled', error: null })
})
