// Types, lint, import circles, the fast tests, and the page's tests in the folders that changed since a
// commit (by default the last one).
import { execFileSync } from 'node:child_process'
import { dirname } from 'node:path'
import { lints } from './lint.mjs'
import { packageProgram, root, run } from './run.mjs'
import { orExplain, setUp } from './setup.mjs'

await orExplain(async () => {
  await setUp({ forTests: true })
  const codes = await Promise.all(lints.map((lint) => run(...lint)))
  if (codes.some(Boolean)) process.exitCode = 1
  else
    process.exitCode = (await test('unit*')) || (await testChangedPage(process.argv[2] ?? 'HEAD'))
})

function test(project, ...files) {
  return run(packageProgram('vitest'), ['run', '--project', project, ...files])
}

async function testChangedPage(since) {
  const unlisted = ['--others', '--exclude-standard']
  const changed = [...git('diff', '--name-only', since), ...git('ls-files', ...unlisted)]
  const folders = new Set(changed.map((path) => dirname(path)))
  const tests = git('ls-files', '--cached', ...unlisted, 'desktop/renderer/*.test.tsx').filter(
    // That one looks at every screen in every palette.
    (path) => folders.has(dirname(path)) && !path.endsWith('/accessibility.test.tsx'),
  )
  return tests.length > 0 ? test('page', '--passWithNoTests', ...tests) : 0
}

function git(...args) {
  const paths = execFileSync('git', args, { cwd: root, encoding: 'utf8' })
  return paths.split('\n').filter(Boolean)
}
