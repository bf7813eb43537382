// Prints how fast things are beside what we aim for. Nothing passes or fails by the clock.
//   npm run bench [-- <part of a file's name>]
// A benchmark is a file tools/bench/<subject>.bench.ts whose default export measures and reports.
import { runnerImport } from 'vite'
import buildIfChanged from './buildIfChanged.mjs'
import { findBrowser } from './findPrograms.mjs'
import { root } from './run.mjs'

// Some of them open the application.
await buildIfChanged()
process.env.TEST_BROWSER = findBrowser() ?? ''

const { module } = await runnerImport(`${root}tools/bench/runBenchmarks.ts`, {
  configFile: false,
  root,
  logLevel: 'warn',
})
await module.runBenchmarks(process.argv.slice(2))
