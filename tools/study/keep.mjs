// Keeps a small study of each method as today's version stores it:
//   node tools/study/keep.mjs
// A test opens those of every day that is kept, so that later versions still read them. Earlier ones stay as they are.
import { runnerImport } from 'vite'
import { packageProgram, root, run } from '../run.mjs'

const day = new Date().toISOString().slice(0, 10)
const folder = `${root}desktop/testing/studies/${day}`
const { module } = await runnerImport(`${root}tools/study/keepStudies.ts`, {
  configFile: false,
  root,
  logLevel: 'warn',
})
module.keepStudies(folder)
process.exit(await run(packageProgram('biome'), ['format', '--write', folder]))
