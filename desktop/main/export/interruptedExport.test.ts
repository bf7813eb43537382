import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import {
  type OpenApplication,
  openApplication,
  restartAfterCrash,
} from '../../testing/openApplication'
import { standInWorker } from '../../testing/standInWorker'
import { createProject, ensureProjectDirs } from '../store/projects'

/** Has begun its file, and doesn't come to its end. */
const SLOW_WRITER = `: > "$(dirname "$4")/Ann transcript.1a2b3c4d.part"; exec sleep 60`

const ID = '11111111-2222-4333-8444-555555555555'
const LEFT = [`.document-${ID}`, `.export-${ID}.json`, 'Ann transcript.1a2b3c4d.part']
const OWN = ['.export-list.json', 'Ann.docx', 'Chapter.part']

let application: OpenApplication
let project: string
let folder: string
beforeEach(async () => {
  application = await openApplication()
  project = createProject({ title: 'Tides' }).id
  folder = join(ensureProjectDirs(project), 'exports')
  for (const name of OWN) writeFileSync(join(folder, name), '')
})

test('quitting ends an export, and leaves no copy of what was said', async () => {
  addInterview(project, 'Ann', makeDocument({ text: 'Yes.' }))
  standInWorker({ export_docx: SLOW_WRITER })
  void application.page.ask('export.run', project, 'Ann', 'clean_docx')
  await expect.poll(() => readdirSync(folder)).toHaveLength(OWN.length + LEFT.length)
  application.shell.buttons.push('Quit anyway')
  await application.shell.quit()
  await expect.poll(() => readdirSync(folder).sort()).toEqual(OWN)
})

test('what a crash left of an export goes with the next start, and nothing else', async () => {
  mkdirSync(join(folder, LEFT[0] ?? ''))
  for (const name of LEFT.slice(1)) writeFileSync(join(folder, name), '')
  await restartAfterCrash()
  expect(readdirSync(folder).sort()).toEqual(OWN)
})
