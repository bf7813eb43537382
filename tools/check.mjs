// Types, lint, import circles and the unit tests of what changed since a commit (by default the last one).
import { packageProgram, root, run } from './run.mjs'

const since = process.argv[2] ?? 'HEAD'
const codes = await Promise.all([
  run(packageProgram('tsc'), ['-b', `${root}desktop`]),
  run(packageProgram('biome'), ['check', '--error-on-warnings']),
])
if (codes.some(Boolean)) process.exit(1)
process.exit(
  await run(packageProgram('vitest'), [
    'run',
    ...['--project', 'unit*', '--project', 'page'],
    ...['--changed', since, '--passWithNoTests'],
    // Looks at every screen in every palette, so any changed word would wait for it.
    ...['--exclude', 'desktop/renderer/accessibility.test.tsx'],
  ]),
)
