// What the code of both languages is held to. `npm run format` mends what it can.
import { fileURLToPath } from 'node:url'
import { packageProgram, root, run } from './run.mjs'
import { workerPython } from './setUpWorker.mjs'

const biome = (...options) => [packageProgram('biome'), ['check', ...options]]
const ruff = (...options) => [
  workerPython,
  ['-m', 'ruff', ...options, '--quiet', '--no-cache', ...pythonCode],
]
const pythonCode = ['--config', 'python-worker/pyproject.toml', 'python-worker', 'tools']

/** Each a program with its arguments. They can run side by side. */
export const lints = [
  [packageProgram('tsc'), ['-b', `${root}desktop`]],
  biome('--error-on-warnings'),
  ruff('check'),
  ruff('format', '--diff'),
]

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  for (const mend of [biome('--write'), ruff('check', '--fix'), ruff('format')]) {
    process.exitCode ||= await run(...mend)
  }
}
