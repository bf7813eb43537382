/*
 * Deletes projects under good and bad conditions: files that can't be removed, a database closed
 * midway, and a worker still running. The file system's two remove functions are replaced by ones
 * that fail as long as a stuck name is set, and otherwise do the real work. Each test begins with
 * two projects, of which Tides has a transcript, a speaker and a recording, so that what happens
 * to one can be told from what happens to the other.
 */
import { spawn } from 'node:child_process'
import type * as Fs from 'node:fs'
import { existsSync, writeFileSync } from 'node:fs'
import type * as FsPromises from 'node:fs/promises'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { deleteAllLocalData } from '../data/deleteAllLocalData'
import { running } from '../jobs/runningWorkers'
import type { RequestContext } from '../requests/handlers'
import { closeDatabase, getDb, openDatabase } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { beginTitles } from '../store/earlierTitles'
import { createProject, listProjects } from '../store/projects'
import { getAllSettings } from '../store/settings'
import { replaceSpeakers } from '../store/speakers'
import { deleteProjectCompletely, finishProjectDeletions } from './deleteProjectCompletely'

/** A file that this test run could always remove, being its owner or root. */
const stuck = vi.hoisted(() => ({ name: '' }))
/**
 * Mock factories run before the module's ordinary constants exist, so what they use has to be
 * hoisted with them.
 */
const refuse = vi.hoisted(() => (path: unknown) => {
  if (stuck.name && String(path).endsWith(stuck.name)) throw new Error('EPERM: not permitted')
})
// Only paths that end in the stuck name are refused, so the other files of the same folder do go.
vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof FsPromises>()
  const rm: typeof fs.rm = async (path, options) => {
    refuse(path)
    await fs.rm(path, options)
  }
  return { ...fs, rm }
})
// The synchronous removal is given the whole project folder, whose path doesn't end in the stuck
// name. It therefore fails for any path that exists while a name is set; otherwise it would take
// the stuck file along.
vi.mock('node:fs', async (original) => {
  const fs = await original<typeof Fs>()
  const rmSync: typeof fs.rmSync = (path, options) => {
    if (stuck.name && fs.existsSync(String(path))) throw new Error('EPERM: not permitted')
    fs.rmSync(path, options)
  }
  return { ...fs, rmSync }
})

temporaryDataFolder()

let project: string
let other: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  other = createProject({ title: 'Sand' }).id
  addInterview(project, 'ann', makeDocument({ text: 'Low tide.' }))
  replaceSpeakers('ann', [{ speaker: 'Ann', words: 1 }])
  writeFileSync(join(projectDir(project), 'audio/ann.wav'), 'sound')
})
// The name is cleared first, as the temporary folder could not be removed with a file still stuck.
// The worker is a real process and would outlive the test.
afterEach(() => {
  stuck.name = ''
  for (const worker of running.values()) worker.process?.kill()
  running.clear()
})

const titles = () => listProjects().map(({ title }) => title)

test('a deleted project leaves no file and no row', async () => {
  const reply = await deleteProjectCompletely(project)
  // The two files are ann.json and ann.wav.
  expect(reply).toMatchObject({ ok: true, title: 'Tides', filesRemoved: 2 })
  expect([existsSync(projectDir(project)), titles()]).toEqual([false, ['Sand']])
  expect(getDb().prepare('SELECT COUNT(*) FROM speakers').pluck().get()).toBe(0)
  await expect(deleteProjectCompletely(project)).rejects.toThrow('Project not found.')
})

test('what an interview of a deleted project was called once is forgotten too', async () => {
  beginTitles(project, { id: 'ann', title: 'Wilhelmina' })
  await deleteProjectCompletely(project)
  // Empty settings show that the earlier title is gone, and also the mark that stood during the
  // deletion.
  expect(getAllSettings()).toEqual({})
})

test('a file that is stuck keeps the project listed, and is named from the data folder down', async () => {
  stuck.name = 'ann.json'
  await expect(deleteProjectCompletely(project)).rejects.toThrow(
    `Some of the project's files could not be removed (1 file remains in projects/${project}). The project is still listed,`,
  )
  expect(titles()).toContain('Tides')
  stuck.name = ''
  // The first attempt removed the recording, so the second finds only the transcript to count.
  expect(await deleteProjectCompletely(project)).toMatchObject({ filesRemoved: 1 })
})

test('a deletion that the end of the application cuts short is finished by the next start', async () => {
  stuck.name = 'ann.json'
  const deletion = deleteProjectCompletely(project)
  // The deletion has run as far as its first await, so its mark is already stored. With the
  // database closed the mark can't be taken away again, just as when the application ends.
  closeDatabase()
  await expect(deletion).rejects.toThrow()
  openDatabase()
  const finished = finishProjectDeletions()
  // Checked before the promise is awaited: the records go at once, and only the folder takes time.
  expect(titles()).toEqual(['Sand'])
  await finished
  stuck.name = ''
  // The file was stuck during the first call, so the folder and the mark both stayed. This call
  // finds no project any more, but finishes from the mark alone.
  await finishProjectDeletions()
  expect([existsSync(projectDir(project)), getAllSettings()]).toEqual([false, {}])
})

test('a stuck file keeps every project listed when all are deleted, and the application at work', async () => {
  stuck.name = 'ann.json'
  await expect(deleteAllLocalData({} as RequestContext)).rejects.toThrow(
    'Some project files could not be removed (in projects). Nothing else was changed.',
  )
  expect(titles().sort()).toEqual(['Sand', 'Tides'])
})

test('a project that a worker writes into stays as it is', async () => {
  // The worker belongs to Tides alone, so Sand can still be deleted below.
  running.set('once-1', { process: spawn('sleep', ['60']), projectId: project })
  await expect(deleteProjectCompletely(project)).rejects.toThrow('still running for “Tides”.')
  expect(existsSync(join(projectDir(project), 'audio/ann.wav'))).toBe(true)
  await deleteProjectCompletely(other)
  expect(titles()).toEqual(['Tides'])
})
