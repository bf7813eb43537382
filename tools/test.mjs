// Every check: types, lint and build, then the fast tests, then the whole application in a browser.
// What needs no browser runs beside them.
import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { lints } from './lint.mjs'
import { packageProgram, root, run } from './run.mjs'
import { workerPython } from './setUpWorker.mjs'
import { orExplain, setUp } from './setup.mjs'

const scratch = mkdtempSync(join(tmpdir(), 'kelpwick-tests-'))
const total = { passed: 0, failed: 0 }

await orExplain(async () => {
  await setUp({ forTests: true })
  const build = [process.execPath, [`${root}tools/build.mjs`]]
  const sound = await Promise.all([...lints, build].map((work) => step(...work)))
  if (sound.includes(false)) return
  const beside = Promise.all([workerTests(), vitestProjects(told, 'long')])
  if (await vitestProjects(run, 'unit', 'unit-apart', 'page')) await vitestProjects(run, 'e2e')
  await beside
})

rmSync(scratch, { recursive: true, force: true })
if (process.exitCode) total.failed ||= 1
if (total.failed > 0) process.exitCode = 1
console.log(`${total.passed} passed, ${total.failed} failed`)

/** A step without tests of its own: it counts only when it fails. */
async function step(program, args) {
  if ((await run(program, args)) === 0) return true
  total.failed += 1
  return false
}

/** As `run`, for what runs beside something else: its output is shown in one piece at its end. */
async function told(program, args) {
  const { code, output } = await hear(program, args)
  process.stdout.write(output)
  return code
}

async function hear(program, args) {
  const child = spawn(program, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe'] })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => {
      output += text
    })
  }
  const code = await new Promise((resolve, reject) => {
    child.on('error', reject)
    child.on('close', (exitCode, signal) => resolve(signal ? 1 : exitCode))
  })
  return { code, output }
}

/** Python's own runner says in words how it went. */
async function workerTests() {
  const tests = ['-m', 'unittest', 'discover', '-s', 'python-worker/tests']
  const { output } = await hear(workerPython, tests)
  process.stdout.write(`\nWorker\n${output}`)
  const ran = Number(/^Ran (\d+) test/m.exec(output)?.[1] ?? 0)
  const faults = [...output.matchAll(/(?:failures|errors)=(\d+)/g)]
  const failed = faults.reduce((sum, [, count]) => sum + Number(count), 0)
  total.passed += ran - failed
  total.failed += ran === 0 ? 1 : failed
}

/** False when a test failed. */
async function vitestProjects(start, ...projects) {
  const report = join(scratch, `${projects.join('-')}.json`)
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
  const code = await start(packageProgram('vitest'), [
    'run',
    ...projects.flatMap((name) => ['--project', name]),
    ...reporters,
  ])
  // There is none when the runner itself could not start.
  const { numPassedTests, numFailedTests } = existsSync(report)
    ? JSON.parse(readFileSync(report, 'utf8'))
    : { numPassedTests: 0, numFailedTests: 0 }
  total.passed += numPassedTests
  // A file that does not even load has no failed test to count.
  total.failed += code === 0 ? 0 : Math.max(1, numFailedTests)
  return code === 0
}
