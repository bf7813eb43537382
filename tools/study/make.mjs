// Makes a made-up study in a data folder, by default a large one:
//   node tools/study/make.mjs <data folder> [--interviews 3] [--turns 200] [--extracts 50]
//     [--steps 10] [--method framework] [--recordings]
import { mkdirSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { runnerImport } from 'vite'
import { root } from '../run.mjs'

const NUMBERS = ['interviews', 'turns', 'extracts', 'steps']
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    ...Object.fromEntries(NUMBERS.map((name) => [name, { type: 'string' }])),
    method: { type: 'string' },
    recordings: { type: 'boolean' },
  },
})
const [dataFolder] = positionals
if (!dataFolder) throw new Error('Say which data folder the study goes to.')
for (const name of NUMBERS) if (name in values) values[name] = Number(values[name])

const started = performance.now()
mkdirSync(dataFolder, { recursive: true })
const { module } = await runnerImport(`${root}tools/study/makeStudyIn.ts`, {
  configFile: false,
  root,
  logLevel: 'warn',
})
const { projectId, interviewIds } = module.makeStudyIn(dataFolder, values)
const seconds = ((performance.now() - started) / 1000).toFixed(1)
console.log(`${interviewIds.length} interviews in study ${projectId}, made in ${seconds} s.`)
