// Sees to it that this computer has what Kelpwick needs. Uses no package, since it installs them.
import { existsSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { findBrowser, findOnPath } from './findPrograms.mjs'
import { root, run } from './run.mjs'
import { hasPython, setUpWorker } from './setUpWorker.mjs'

/** Each need with its Debian packages and a look that costs no more than finding a file. */
const needs = [
  {
    what: 'Chromium, Chrome or Edge',
    packages: ['chromium'],
    // Elsewhere it lies where only the application looks.
    met: () => process.platform !== 'linux' || findBrowser(),
  },
  {
    what: 'zenity',
    packages: ['zenity'],
    met: () => process.platform !== 'linux' || findOnPath('zenity'),
  },
  { what: 'Python 3.11 to 3.14', packages: ['python3-venv'], met: hasPython },
  {
    what: 'a font with emoji',
    packages: ['fonts-noto-color-emoji'],
    met: () => !isDebian() || existsSync('/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf'),
  },
]

/** Without a desktop, the application says to start it on one of these. */
const startNeeds = [
  {
    what: 'xvfb',
    packages: ['xvfb', 'xauth'],
    met: () => process.platform !== 'linux' || hasDisplay() || findOnPath('xvfb-run'),
  },
]

/** Only the checks use these. */
const testNeeds = [
  { what: 'espeak-ng', packages: ['espeak-ng'], met: () => findOnPath('espeak-ng') },
  // Its voices differ enough to be told apart.
  { what: 'flite', packages: ['flite'], met: () => findOnPath('flite') },
]

/** For packages that come without a build for this computer. */
const compiler = {
  what: 'make and g++',
  packages: ['make', 'g++'],
  met: () => process.platform !== 'linux' || (findOnPath('make') && findOnPath('g++')),
}

const hasDisplay = () => process.env.DISPLAY || process.env.WAYLAND_DISPLAY

const isDebian = () => existsSync('/etc/debian_version')

/** Installs what is missing, or says what to install. Nothing is asked of the network when all is there. */
export async function setUp({ forTests = false } = {}) {
  checkNode()
  await installPrograms([...needs, ...(forTests ? testNeeds : startNeeds)])
  await installPackages()
  try {
    setUpWorker({ forTests })
  } catch (error) {
    // Only new recordings and some exports need it.
    if (forTests) throw error
    console.error(error.message)
  }
}

function checkNode() {
  const { engines } = JSON.parse(readFileSync(`${root}package.json`, 'utf8'))
  const needed = engines.node.replace('>=', '')
  const [major, minor] = process.versions.node.split('.').map(Number)
  const [neededMajor, neededMinor] = needed.split('.').map(Number)
  if (major > neededMajor || (major === neededMajor && minor >= neededMinor)) return
  throw new Error(`Kelpwick needs Node ${needed} or newer, and this is ${process.versions.node}.`)
}

async function installPrograms(wanted) {
  const missing = wanted.filter((need) => !need.met())
  if (missing.length === 0) return
  const packages = missing.flatMap((need) => need.packages)
  if (!isDebian()) {
    throw new Error(
      `Kelpwick needs ${missing.map((need) => need.what).join(', ')}. Please install it, then try again.`,
    )
  }
  if (process.getuid() !== 0) {
    throw new Error(
      `Something is still missing on this computer. Run this, then try again:\n  sudo apt-get update && sudo apt-get install -y ${packages.join(' ')}`,
    )
  }
  console.log(`Installing ${packages.join(', ')} …`)
  const quietly = {
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    stdio: ['ignore', 'ignore', 'inherit'],
  }
  await must(
    run('apt-get', ['update', '-qq'], quietly),
    'The list of Debian packages could not be read.',
  )
  const install = ['install', '-y', '-qq', '--no-install-recommends', ...packages]
  await must(
    run('apt-get', install, quietly),
    `These could not be installed: ${packages.join(' ')}.`,
  )
}

async function installPackages() {
  if (hasPackages()) return
  console.log('Installing the application’s packages …')
  // A package that has to be compiled would download Node's headers, which often lie beside Node.
  const node = resolve(process.execPath, '../..')
  const hasHeaders = existsSync(`${node}/include/node/node.h`)
  const env = hasHeaders ? { npm_config_nodedir: node, ...process.env } : process.env
  const quietly = ['--no-audit', '--no-fund', '--loglevel=error']
  // On Windows, npm is a script and no program.
  const shell = process.platform === 'win32'
  const install = (options) => run('npm', ['ci', ...quietly], { env, shell, ...options })
  if (!compiler.met()) {
    // Most computers need none, and what npm says without one helps nobody.
    if ((await install({ stdio: 'ignore' })) === 0) return
    await installPrograms([compiler])
  }
  await must(install(), 'The packages could not be installed.')
}

/** Whether npm, which notes at its end what it has installed, was here since the list last changed. */
function hasPackages() {
  const packagesOf = (path) => JSON.parse(readFileSync(`${root}${path}`, 'utf8')).packages
  try {
    const { '': _ours, ...wanted } = packagesOf('package-lock.json')
    const installed = packagesOf('node_modules/.package-lock.json')
    return Object.entries(wanted).every(([path, { version, optional }]) =>
      installed[path] ? installed[path].version === version : optional,
    )
  } catch {
    return false
  }
}

async function must(running, sentence) {
  if ((await running) !== 0) throw new Error(sentence)
}

/** Runs a script's work; a failure is its sentence, not a trace. */
export async function orExplain(work) {
  try {
    await work()
  } catch (error) {
    console.error(error.message)
    process.exitCode = 1
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await orExplain(setUp)
