// Every check: types and lint, then the fast tests, then the whole application in a browser.
import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { packageProgram, root, run } from './run.mjs'
import { orExplain, setUp } from './setup.mjs'

const scratch = mkdtempSync(join(tmpdir(), 'kelpwick-tests-'))
const total = { passed: 0, failed: 0 }

await orExplain(async () => {
  await setUp({ forTests: true })
  const steps = [
    step('Types', packageProgram('tsc'), ['-b', `${root}desktop`]),
    step('Lint', packageProgram('biome'), ['check', '--error-on-warnings']),
    workerTests,
    vitestProjects('unit', 'page'),
    step('Build', process.execPath, [`${root}tools/build.mjs`]),
    vitestProjects('e2e'),
  ]
  for (const check of steps) if (!(await check())) break
})

rmSync(scratch, { recursive: true, force: true })
if (process.exitCode) total.failed ||= 1
if (total.failed > 0) process.exitCode = 1
console.log(`${total.passed} passed, ${total.failed} failed`)

/** A step without tests of its own: it counts only when it fails. */
function step(name, program, args) {
  return async () => {
    console.log(`\n${name}`)
    if ((await run(program, args)) === 0) return true
    total.failed += 1
    return false
  }
}

/** Python's own runner says on standard error how it went. */
async function workerTests() {
  console.log('\nWorker')
  const python = `${root}python-worker/.venv/bin/python`
  const runner = spawn(python, ['-m', 'unittest', 'discover', '-s', 'python-worker/tests'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'pipe'],
  })
  let report = ''
  for await (const piece of runner.stderr) report += piece
  process.stdout.write(report)
  const ran = Number(/^Ran (\d+) test/m.exec(report)?.[1] ?? 0)
  const faults = [...report.matchAll(/(?:failures|errors)=(\d+)/g)]
  const failed = faults.reduce((sum, [, count]) => sum + Number(count), 0)
  total.passed += ran - failed
  total.failed += ran === 0 ? 1 : failed
  return ran > 0 && failed === 0
}

function vitestProjects(...projects) {
  return async () => {
    const report = join(scratch, `${projects.join('-')}.json`)
    const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
    const code = await run(packageProgram('vitest'), [
      'run',
      ...projects.flatMap((name) => ['--project', name]),
      ...reporters,
    ])
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
    total.passed += numPassedTests
    // A file that does not even load has no failed test to count.
    total.failed += code === 0 ? 0 : Math.max(1, numFailedTests)
    return code === 0
  }
}
