/*
 * Plants files in a new project, runs the start-up clean-up once and compares the whole folder
 * with what should be left.
 */
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { projectDir } from './dataFolder'
import { createProject } from './projects'
import { removeUnfinishedFiles } from './unfinishedFiles'

temporaryDataFolder()

test('what a killed session was writing goes at the next start, and nothing else', () => {
  const project = createProject({ title: 'Tides' }).id
  // The two in exports end like leftovers, but a ".part" there goes only with eight hex digits
  // before it, as in Ann.docx.0123abcd.part.
  const kept = ['analysis/codebook.json', 'audio/ann.wav', 'exports/mine.part', 'exports/mine.tmp']
  const unfinished = [
    ...['analysis/annotations.json.tmp', 'analysis/.history/index.json.tmp'],
    ...['audio/ann.wav.part', 'exports/Ann.docx.0123abcd.part', 'transcripts/ann.json.tmp'],
  ]
  for (const file of [...kept, ...unfinished]) {
    const path = join(projectDir(project), file)
    mkdirSync(dirname(path), { recursive: true })
    writeFileSync(path, 'Low tide.')
  }
  removeUnfinishedFiles(project)
  const left = readdirSync(projectDir(project), { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => join(parentPath, name))
  // Only one side is sorted, so the names in the kept list have to stand in alphabetical order.
  expect(left.sort()).toEqual(kept.map((file) => join(projectDir(project), file)))
})
