import type { ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { standInWorker } from '../../testing/standInWorker'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { closeDatabase } from '../store/database'
import { userDataDir } from '../store/dataFolder'
import { setSetting } from '../store/settings'
import { installation, setInstallation } from './installation'
import { cancelWorker, killAllWorkers, running } from './runningWorkers'
import { runWorker, runWorkerOnce } from './runWorker'

temporaryDataFolder()
const source = installation()

const RESULT = `echo '{"type":"result","data":{"done":true}}'`
const ignore = () => {}

const endings: [what: string, script: string, outcome: unknown][] = [
  ['a result among other output', `echo 'Loading {}'\n${RESULT}\necho 3`, { done: true }],
  ['a result without data', `echo '{"type":"result"}'`, {}],
  [
    'an error line, whatever follows',
    `echo '{"type":"error","message":"No sound."}'\n${RESULT}\nexit 1`,
    'No sound.',
  ],
  ['an error without a sentence', `echo '{"type":"error"}'`, 'The worker reported an error.'],
  [
    'an end without a word',
    `seq 1000 >&2; printf Oh >&2; exit 3`,
    expect.stringMatching(/^The worker exited unexpectedly \(code 3\)\. Details: [\d\n]{498}Oh$/),
  ],
  ['a quiet end', '', 'The worker exited unexpectedly (code 0). '],
  [
    'an end by somebody else',
    'kill -9 $$',
    'The worker was terminated before it finished (signal SIGKILL).',
  ],
]
for (const [what, script, outcome] of endings) {
  test(`${what} is reported`, async () => {
    standInWorker({ step: script })
    const run = runWorkerOnce('step.py', [])
    expect(await run.catch(({ message }) => message)).toEqual(outcome)
    await expect.poll(() => running.size).toBe(0)
  })
}

test('progress is passed on as far as it can be read', async () => {
  const lines = [
    { type: 'progress', stage: 'converting', progress: 0.5, message: 'Half.' },
    { type: 'progress', stage: 7, progress: '1' },
  ]
  standInWorker({
    step: `${lines.map((line) => `echo '${JSON.stringify(line)}'`).join('\n')}\n${RESULT}`,
  })
  const onProgress = vi.fn()
  await runWorkerOnce('step.py', [], { onProgress })
  expect(onProgress.mock.calls).toEqual([
    [{ stage: 'converting', progress: 0.5, message: 'Half.' }],
    [{ progress: 0 }],
  ])
})

test('arguments reach the worker as they are, and access tokens don’t', async () => {
  vi.stubEnv('HF_TOKEN', 'secret')
  standInWorker({
    step: `printf '{"type":"result","data":{"said":"%s"}}' "$1$HF_HUB_OFFLINE$HF_TOKEN"`,
  })
  expect(await runWorkerOnce('step.py', ['$(id) * '])).toEqual({ said: '$(id) * 1' })
  vi.unstubAllEnvs()
})

test('a program that is missing, and one that can’t start, are named', async () => {
  setSetting('python_path', '/none/python')
  await expect(runWorkerOnce('step.py', [])).rejects.toThrow(
    'Could not run "/none/python". Check the Python path in Settings. (spawn /none/python ENOENT)',
  )
  await expect(runWorkerOnce('step.py', ['\0'])).rejects.toThrow('Could not start Python worker: ')
})

test('an installed build runs its own program, and only then', async () => {
  const resources = join(userDataDir(), 'resources')
  mkdirSync(join(resources, 'worker-bin'), { recursive: true })
  const program = join(resources, 'worker-bin/kelpwick-worker')
  writeFileSync(program, `#!/bin/sh\nprintf '{"type":"result","data":{"step":"%s"}}' "$1"`, {
    mode: 0o755,
  })
  standInWorker({ step: RESULT })
  setInstallation({ packaged: true, applicationFolder: '', resourcesFolder: resources })
  onTestFinished(() => setInstallation(source))
  expect(await runWorkerOnce('step.py', [])).toEqual({ step: 'step' })
  setInstallation({ packaged: false, applicationFolder: '', resourcesFolder: resources })
  expect(await runWorkerOnce('step.py', [])).toEqual({ done: true })
})

const stops: [who: string, stop: () => void][] = [
  ['stopped', () => cancelWorker('job')],
  [
    'stopped by quitting',
    () => {
      killAllWorkers()
      closeDatabase()
    },
  ],
]
for (const [who, stop] of stops) {
  test(`nothing is heard of a worker once it is ${who}, not even what it has said already`, async () => {
    // All in one write, so that the result has arrived by the time the progress is handled.
    standInWorker({
      step: `printf '{"type":"progress"}\\n{"type":"progress"}\\n{"type":"result"}\\n'`,
    })
    const onProgress = vi.fn(stop)
    const outcome = vi.fn()
    runWorker({ jobId: 'job' }, 'step.py', [], onProgress).then(outcome, outcome)
    const worker = running.get('job')?.process as ChildProcess
    await once(worker, 'close')
    expect(onProgress).toHaveBeenCalledOnce()
    expect(outcome).not.toHaveBeenCalled()
  })
}

test('a failure while progress is noted ends the step and its worker', async () => {
  standInWorker({ step: `echo '{"type":"progress"}'\nexec sleep 60` })
  const run = runWorker({ jobId: 'job' }, 'step.py', [], () => {
    throw new Error('The disk is full.')
  })
  const worker = running.get('job')?.process as ChildProcess
  await expect(run).rejects.toThrow('The disk is full.')
  expect(await once(worker, 'close')).toEqual([null, 'SIGTERM'])
})

test('the end of one step leaves the next one of the job alone', async () => {
  standInWorker({ first: `${RESULT}\nsleep 0.1`, second: `sleep 0.3\n${RESULT}` })
  await runWorker({ jobId: 'job' }, 'first.py', [], ignore)
  const [first, run] = [
    running.get('job')?.process,
    runWorker({ jobId: 'job' }, 'second.py', [], ignore),
  ]
  await once(first as ChildProcess, 'close')
  expect(running.has('job')).toBe(true)
  expect(await run).toEqual({ done: true })
})
