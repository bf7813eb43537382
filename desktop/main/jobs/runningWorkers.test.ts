import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { getJob, insertJob, updateJob } from '../store/jobs'
import { createProject } from '../store/projects'
import {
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

async function start(jobId: string, projectId?: string): Promise<ChildProcess> {
  const worker = spawn(process.execPath, ['-e', TALKATIVE])
  await once(worker.stdout, 'data')
  running.set(jobId, { process: worker, projectId })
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
    await start('job', study),
    await start('once-1', study),
    await start('once-2', `${study}0`),
    await start('once-3'),
  ]
  expect(runningWorkerCount()).toBe(4)
  expect(runningWorkersForProject(study)).toBe(2)

  const ended = workers.map((worker) => once(worker, 'close'))
  expect([cancelWorker('job'), cancelWorker('job')]).toEqual([true, false])
  expect(isWorkerRunning('job')).toBe(false)
  killAllWorkers()
  await Promise.all(ended)
})

test('quitting cancels the work that goes on, and leaves what is done', async () => {
  const study = createProject({ title: 'Tides' }).id
  for (const id of ['going on', 'done']) addJob(id, study)
  const workers = [await start('going on'), await start('done'), await start('once-1')]
  updateJob('done', { status: 'succeeded' })
  const ended = workers.map((worker) => once(worker, 'close'))
  killAllWorkers()
  await Promise.all(ended)
  expect(runningWorkerCount()).toBe(0)
  expect(['going on', 'done'].map((id) => getJob(id)?.status)).toEqual(['cancelled', 'succeeded'])
})
