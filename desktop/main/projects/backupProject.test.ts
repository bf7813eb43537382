/*
 * Backs up a small project and reads the archives again, to check where they may go, what they
 * hold and what is left when they end early. Before each test a project with one transcript and
 * one recording is made in a temporary data folder, and the path for its archive is set. Some
 * tests start a backup without awaiting it, so that they can change the project, copy the scratch
 * folder or stop the work while the archive is still being written.
 */
import {
  appendFileSync,
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { setImmediate } from 'node:timers/promises'
import { beforeEach, expect, test, vi } from 'vitest'
import { openPromise } from 'yauzl'
import { addInterview } from '../../testing/addInterview'
import { MemoryShell } from '../../testing/MemoryShell'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { projectDir, setDataFolder, userDataDir } from '../store/dataFolder'
import { createProject, renameProject } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { saveTranscript } from '../store/transcriptDocuments'
import { backupProject, writeBackup } from './backupProject'
import { stopCopying } from './copyInProgress'
import { deleteProjectCompletely } from './deleteProjectCompletely'
import { removeAbandonedCopies } from './scratchFolders'

temporaryDataFolder()

let project: string
let archive: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  archive = join(userDataDir(), 'tides.zip')
  addInterview(project, 'ann', makeDocument({ text: 'Low tide.' }))
  writeFileSync(join(projectDir(project), 'audio/ann.wav'), 'sound')
})

/** What the archive holds, in its order. */
async function unpacked(): Promise<Map<string, string>> {
  const files = new Map<string, string>()
  // Stays open until the explicit close below, so that reading an entry doesn't depend on how far
  // the listing has come.
  const zip = await openPromise(archive, { autoClose: false })
  for await (const entry of zip.eachEntry()) {
    files.set(entry.fileName, await text(await zip.openReadStreamPromise(entry)))
  }
  zip.close()
  return files
}

test('the researcher chooses where the backup goes, or that there is none', async () => {
  const shell = new MemoryShell()
  archive = join(shell.documentsFolder, 'tides.zip')
  const chooseTarget = vi.fn(async () => null as string | null)
  shell.chooseTarget = chooseTarget
  // A cancelled dialog is an answer and not an error, so the reply is null as well.
  expect(await backupProject(project, shell)).toBeNull()
  chooseTarget.mockResolvedValueOnce(archive)
  expect(await backupProject(project, shell)).toEqual({ output_path: archive })
  expect([...(await unpacked()).keys()].sort()).toEqual([
    ...['Tides/audio/', 'Tides/audio/ann.wav', 'Tides/exports/', 'Tides/kelpwick-backup.json'],
    ...['Tides/transcripts/', 'Tides/transcripts/ann.json'],
  ])
  expect(chooseTarget).toHaveBeenLastCalledWith(
    expect.objectContaining({
      defaultPath: expect.stringMatching(/Tides backup \d{4}-\d\d-\d\d \d\d\.\d\d\.zip$/),
    }),
  )
  await expect(backupProject('gone', shell)).rejects.toThrow('Project not found.')
})

test('a backup named without its ending gets it, and replaces nothing unasked', async () => {
  const shell = new MemoryShell()
  archive = join(shell.documentsFolder, 'tides.zip')
  const path = (name: string) => join(shell.documentsFolder, name)
  const chooseTarget = vi.fn(async () => path('tides') as string | null)
  shell.chooseTarget = chooseTarget
  expect(await backupProject(project, shell)).toEqual({ output_path: archive })
  // The first answer becomes tides.zip, which exists by now, so the researcher is asked again with
  // that full name as the default; the second answer cancels.
  chooseTarget.mockResolvedValueOnce(path('tides')).mockResolvedValueOnce(null)
  expect(await backupProject(project, shell)).toBeNull()
  expect(chooseTarget).toHaveBeenLastCalledWith(expect.objectContaining({ defaultPath: archive }))
})

test('a backup can’t be saved where it would go with the study', async () => {
  const shell = new MemoryShell()
  // The top of the data folder and a folder deep inside it are both refused, and before anything
  // is written there.
  for (const folder of [userDataDir(), join(projectDir(project), 'exports')]) {
    shell.chooseTarget = async () => join(folder, 'tides.zip')
    await expect(backupProject(project, shell)).rejects.toThrow('Choose another place.')
    expect(existsSync(join(folder, 'tides.zip'))).toBe(false)
  }
})

/**
 * In the first title the characters & : / are dropped and each run of spaces becomes one hyphen.
 * The second is cut from 50 letters to 40. The third has no ASCII letter, so nothing is left of it
 * and the project's id is used.
 */
const folders: [title: string, folder: string][] = [
  ['Smith & Jones: Pilot / 2024', 'Smith-Jones-Pilot-2024'],
  ['a'.repeat(50), 'a'.repeat(40)],
  ['Приливы', ''],
]
for (const [title, folder] of folders) {
  test(`the folder in a backup of “${title}” has a name for every system`, async () => {
    renameProject(project, title)
    await writeBackup(project, archive)
    const [first] = (await unpacked()).keys()
    expect(first).toBe(`${folder || project}/kelpwick-backup.json`)
  })
}

test('a backup holds the project as it was when it was asked for, and no real names', async () => {
  addPseudonym(project, { real_value: 'Ottilie', pseudonym: 'Nora' })
  // Not awaited: the next lines change the transcript and the recording while the backup is under
  // way. That works only if the snapshot is taken before writeBackup returns its promise.
  const written = writeBackup(project, archive)
  saveTranscript(project, 'ann', makeDocument({ text: 'High tide.' }))
  // Appending changes the same file in place, so the backup must not pick up what was added after
  // the snapshot.
  appendFileSync(join(projectDir(project), 'audio/ann.wav'), ' that goes on')
  await expect(deleteProjectCompletely(project)).rejects.toThrow('“Tides” is being copied.')
  await written
  const files = await unpacked()
  expect(files.get('Tides/transcripts/ann.json')).toContain('Low tide.')
  expect(files.get('Tides/audio/ann.wav')).toBe('sound')
  expect([...files.values()].join()).not.toContain('Ottilie')
})

test('recordings are stored as they are, which saves minutes', async () => {
  await writeBackup(project, archive)
  const stored: string[] = []
  for await (const entry of (await openPromise(archive)).eachEntry()) {
    // Method 0 means stored without compression in the zip format. Empty entries such as folders
    // are left out by their size.
    if (entry.compressionMethod === 0 && entry.uncompressedSize > 0) stored.push(entry.fileName)
  }
  expect(stored).toEqual(['Tides/audio/ann.wav'])
})

test('what a crash leaves of a backup, in the researcher’s own folder too, goes at the next start', async () => {
  const isBegun = () => existsSync(`${archive}.part`)
  const [dataFolder, crashed] = [userDataDir(), join(userDataDir(), 'crashed')]
  const written = writeBackup(project, archive)
  // Each round gives the event loop a turn, without which the writing could not get as far as the
  // .part file.
  while (!isBegun()) await setImmediate()
  const scratch = readdirSync(dataFolder).find((name) => name.startsWith('restore-')) ?? ''
  mkdirSync(join(crashed, 'projects'), { recursive: true })
  // The scratch folder is copied while the backup is at work, which gives a second data folder in
  // the state that a crash would leave. It has to happen before the backup ends and clears its own
  // scratch folder.
  cpSync(join(dataFolder, scratch), join(crashed, scratch), { recursive: true })
  await written
  // The finished backup has no .part file any more, so one is put back as the crash would have
  // left it. It lies outside the crashed data folder, and is found through what was noted in the
  // scratch folder.
  writeFileSync(`${archive}.part`, 'Low')
  setDataFolder(crashed)
  await removeAbandonedCopies()
  setDataFolder(dataFolder)
  expect([isBegun(), existsSync(archive), readdirSync(crashed)]).toEqual([
    false,
    true,
    ['projects'],
  ])
})

test('a backup that ends early leaves the earlier one as it was', async () => {
  writeFileSync(archive, 'earlier')
  // The expectation is attached before the copy is stopped, so that the rejection has a handler
  // when it comes.
  const written = expect(writeBackup(project, archive)).rejects.toThrow()
  await stopCopying()
  await written
  expect(readFileSync(archive, 'utf8')).toBe('earlier')
  // Neither a .part file nor a scratch folder is left beside the earlier archive.
  expect(readdirSync(userDataDir()).sort()).toEqual([
    'kelpwick.db',
    'kelpwick.db-wal',
    'projects',
    'tides.zip',
  ])
})
