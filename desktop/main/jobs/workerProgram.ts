import { existsSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { getAllSettings } from '../store/settings'
import { installation } from './installation'

/** Recognition works without a network, and its libraries must not try. */
const OFFLINE_ENV = [
  'HF_HUB_OFFLINE',
  'HF_HUB_DISABLE_TELEMETRY',
  'HF_HUB_DISABLE_IMPLICIT_TOKEN',
  'TRANSFORMERS_OFFLINE',
  'HF_DATASETS_OFFLINE',
]

/** Access tokens that a researcher may have set for other programs. */
const WITHHELD_ENV = ['HF_TOKEN', 'HUGGING_FACE_HUB_TOKEN', 'HUGGINGFACE_HUB_TOKEN']

export const workerEnv = (): NodeJS.ProcessEnv => ({
  ...process.env,
  ...Object.fromEntries(OFFLINE_ENV.map((name) => [name, '1'])),
  ...Object.fromEntries(WITHHELD_ENV.map((name) => [name, undefined])),
})

export function workerDir(): string {
  const { packaged, applicationFolder, resourcesFolder } = installation()
  const around = packaged ? resourcesFolder : dirname(applicationFolder)
  return getAllSettings().worker_dir || join(around, 'python-worker')
}

const isWindows = process.platform === 'win32'

export function pythonPath(): string {
  const { python_path } = getAllSettings()
  if (python_path) return python_path
  const own = join(workerDir(), '.venv', isWindows ? 'Scripts/python.exe' : 'bin/python')
  return existsSync(own) ? own : 'python3'
}

/** The worker as one program, which only an installed build brings along. */
function frozenWorkerBinary(): string | undefined {
  const { packaged, resourcesFolder } = installation()
  const program = join(
    resourcesFolder,
    'worker-bin',
    isWindows ? 'kelpwick-worker.exe' : 'kelpwick-worker',
  )
  return packaged && existsSync(program) ? program : undefined
}

/** The program that runs a step of the worker, with the arguments that name the step. */
export function workerCommand(script: string): [program: string, step: string] {
  const frozen = frozenWorkerBinary()
  return frozen ? [frozen, script.replace(/\.py$/, '')] : [pythonPath(), join(workerDir(), script)]
}
