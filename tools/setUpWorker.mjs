// The worker's Python with its packages, and the model that writes words down.
import { spawnSync } from 'node:child_process'
import { copyFileSync, existsSync, readFileSync } from 'node:fs'
import { root, run } from './run.mjs'

const environment = `${root}python-worker/.venv`
export const workerPython =
  environment + (process.platform === 'win32' ? '/Scripts/python.exe' : '/bin/python')

const packageList = `${root}python-worker/requirements.txt`
/** A copy of the list, laid beside the packages once all of them are there. */
const installedList = `${environment}/requirements.txt`
const speechModel = `${root}desktop/build-resources/whisper-base`

const programs = ['python3', 'python3.13', 'python3.12', 'python3.11', 'python', 'py']
const fits = 'import ensurepip, sys; sys.exit(not (3, 11) <= sys.version_info < (3, 15))'

/** A Python that the packages are built for, and that can make an environment for them. */
const findPython = () =>
  [...programs, '/usr/bin/python3'].find((program) => spawnSync(program, ['-c', fits]).status === 0)

export const hasPython = () => hasPackages() || findPython() !== undefined

/** Throws the sentence that says what is missing now, and what to do. */
export async function setUpWorker() {
  if (!hasPackages()) {
    console.log('Installing the packages that work with recordings …')
    const install = ['-m', 'pip', 'install', '--quiet', '--require-hashes', '-r', packageList]
    const done =
      (await run(findPython(), ['-m', 'venv', '--clear', environment])) === 0 &&
      (await run(workerPython, install)) === 0
    if (!done)
      throw new Error(couldNotFetch('Python packages, without which it reads no recording'))
    copyFileSync(packageList, installedList)
  }
  if (!existsSync(speechModel)) {
    console.log('Fetching the model that writes recordings down (130 MB) …')
    const fetched = await run(workerPython, [`${root}tools/fetchSpeechModel.py`, speechModel])
    if (fetched !== 0) throw new Error(couldNotFetch('the model that writes recordings down'))
  }
}

function hasPackages() {
  if (!existsSync(workerPython) || !existsSync(installedList)) return false
  return readFileSync(installedList, 'utf8') === readFileSync(packageList, 'utf8')
}

const couldNotFetch = (what) =>
  `Kelpwick still lacks ${what}. Connect this computer to the internet and start Kelpwick again.`
