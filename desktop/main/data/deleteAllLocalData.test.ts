/*
 * Asks for the deletion as the page does, in an opened application, and looks at the disk
 * afterwards. Two of the tests put a symbolic link in the place of the projects folder or of one
 * project, so that what lies behind the link is checked as well as the link itself.
 */
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { openApplication } from '../../testing/openApplication'
import { projectDir, projectsRoot, userDataDir } from '../store/dataFolder'
import { RESET_MARKER } from './dataFolderFiles'

test('deleting everything starts the application afresh', async () => {
  const { shell, page } = await openApplication()
  await page.ask('project.create', { title: 'Tides' })
  const reply = await page.ask('data.deleteAll')
  expect(reply).toMatchObject({ ok: true, relaunching: true, projectsRemoved: 1 })
  // Only the marker may stay, since the next start empties the folder because of it.
  expect(readdirSync(userDataDir())).toEqual([RESET_MARKER])
  expect(shell.relaunchArguments).toHaveLength(1)
  await expect(page.ask('project.list')).rejects.toThrow('Database not initialised')
})

function anotherDisk(): string {
  const disk = mkdtempSync(join(tmpdir(), 'kelpwick-disk-'))
  onTestFinished(() => rmSync(disk, { recursive: true }))
  return disk
}

test('projects on another disk are deleted there, and nothing else is', async () => {
  const disk = anotherDisk()
  const { page } = await openApplication()
  // The real folder has to go first, as a link cannot be made where something already stands.
  rmSync(projectsRoot(), { recursive: true })
  symlinkSync(disk, projectsRoot())
  await page.ask('project.create', { title: 'Tides' })
  // Neither this folder nor the letter has the name of a project or a scratch folder, so both have
  // to outlast the deletion.
  mkdirSync(join(disk, 'holiday'))
  writeFileSync(join(disk, 'letter.txt'), 'Mine.')
  await page.ask('data.deleteAll')
  expect(readdirSync(disk).sort()).toEqual(['holiday', 'letter.txt'])
  expect(existsSync(projectsRoot())).toBe(false)
})

test('one project on another disk is deleted there too', async () => {
  const disk = anotherDisk()
  const { page } = await openApplication()
  const { id } = (await page.ask('project.create', { title: 'Tides' })) as ProjectMeta
  rmSync(projectDir(id), { recursive: true })
  symlinkSync(disk, projectDir(id))
  writeFileSync(join(disk, 'interview.wav'), 'sound')
  await page.ask('data.deleteAll')
  // The folder on the other disk stays but is emptied; only the link to it goes.
  expect(readdirSync(disk)).toEqual([])
  expect(existsSync(projectsRoot())).toBe(false)
})
