// The worker's Python with its packages, and the model that writes words down.
import { spawnSync } from 'node:child_process'
import { copyFileSync, existsSync, readFileSync } from 'node:fs'
import { root } from './run.mjs'

const environment = `${root}python-worker/.venv`
export const workerPython =
  environment + (process.platform === 'win32' ? '/Scripts/python.exe' : '/bin/python')

const workerPackages = 'requirements.txt'
const linter = 'linter.txt'
const listOf = (packages) => `${root}python-worker/${packages}`
/** A copy of the list, laid beside the packages once all of them are there. */
const installedList = (packages) => `${environment}/${packages}`
const speechModel = `${root}desktop/build-resources/whisper-base`

const programs = ['python3', 'python3.13', 'python3.12', 'python3.11', 'python', 'py']
const fits = 'import ensurepip, sys; sys.exit(not (3, 11) <= sys.version_info < (3, 15))'

/** A Python that the packages are built for, and that can make an environment for them. */
const findPython = () =>
  [...programs, '/usr/bin/python3'].find((program) => spawnSync(program, ['-c', fits]).status === 0)

export const hasPython = () => hasEnvironment() || findPython() !== undefined

/** Throws the sentence that says what is missing now, and what to do. */
export function setUpWorker({ forTests = false } = {}) {
  if (!has(workerPackages)) {
    obtain('the Python packages that work with recordings', () => install(workerPackages))
  }
  if (forTests && !has(linter)) obtain('the linter for Python', () => install(linter))
  if (!existsSync(speechModel)) {
    obtain('the model that writes recordings down (130 MB)', () =>
      must(workerPython, `${root}tools/fetchSpeechModel.py`, speechModel),
    )
  }
}

/** One that was finished, so that it goes on working while newer packages can't be had. */
const hasEnvironment = () => existsSync(workerPython) && existsSync(installedList(workerPackages))

const has = (packages) =>
  hasEnvironment() &&
  existsSync(installedList(packages)) &&
  readFileSync(installedList(packages), 'utf8') === readFileSync(listOf(packages), 'utf8')

function install(packages) {
  if (!hasEnvironment()) {
    const python = findPython()
    if (!python) throw new Error('No Python from 3.11 to 3.14 was found.')
    must(python, '-m', 'venv', '--clear', environment)
  }
  must(workerPython, '-m', 'pip', 'install', '--require-hashes', '-r', listOf(packages))
  copyFileSync(listOf(packages), installedList(packages))
}

function obtain(what, work) {
  console.log(`Fetching ${what} …`)
  try {
    work()
  } catch (error) {
    throw new Error(
      `Kelpwick still lacks ${what}. Connect this computer to the internet and start it again. Details: ${error.message}`,
    )
  }
}

/** Python's tools write many lines, and the last one says why they failed. */
function must(program, ...args) {
  const env = { ...process.env, PIP_DISABLE_PIP_VERSION_CHECK: '1' }
  const { status, stderr } = spawnSync(program, args, { encoding: 'utf8', env })
  if (status !== 0) throw new Error(stderr.trim().split('\n').at(-1))
}
