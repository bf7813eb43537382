import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { openApplication, restartAfterCrash } from '../../testing/openApplication'
import { standInWorker } from '../../testing/standInWorker'
import { projectDir, userDataDir } from '../store/dataFolder'
import { createProject, deleteProject } from '../store/projects'
import { listAudioFiles } from '../store/recordings'
import { running } from './runningWorkers'

const PROBE = `echo '{"type":"result","data":{"duration_seconds":2.5,"codec":"aac","sample_rate":"?"}}'`

/** A study, and a recording outside it that the researcher picks. */
async function studyAndFile(name: string, probe_audio = PROBE) {
  const { shell, page } = await openApplication()
  standInWorker({ probe_audio })
  const project = createProject({ title: 'Tides' }).id
  const picked = join(userDataDir(), name)
  writeFileSync(picked, 'sound')
  const chooseFile = vi.fn(async () => picked as string | null)
  shell.chooseFile = chooseFile
  const audio = () => readdirSync(join(projectDir(project), 'audio'))
  const importFile = () => page.ask('audio.import', project) as Promise<AudioFileRow>
  return { page, project, chooseFile, audio, importFile }
}

test('a recording is copied, measured and listed, and removed with all its files', async () => {
  const { page, project, audio, importFile } = await studyAndFile('Köln 1.M4A')
  const recording = await importFile()
  expect(recording).toMatchObject({
    original_filename: 'Köln 1.M4A',
    stored_path: `audio/${recording.id.slice(0, 8)}-Köln 1.M4A`,
    size_bytes: 5,
    duration_seconds: 2.5,
    format: 'm4a (aac)',
    sample_rate: null,
  })
  expect(listAudioFiles(project)).toEqual([recording])
  expect(readFileSync(join(projectDir(project), recording.stored_path), 'utf8')).toBe('sound')

  writeFileSync(join(projectDir(project), `audio/${recording.id}.waveform.json`), '{}')
  await page.ask('audio.remove', recording.id)
  expect([listAudioFiles(project), audio()]).toEqual([[], []])
  await expect(page.ask('audio.remove', recording.id)).rejects.toThrow('Audio file not found.')
})

test('a recording with the longest name a file can have is imported', async () => {
  const name = `a${'ä'.repeat(125)}.mp3`
  const { importFile, audio } = await studyAndFile(name)
  const { original_filename, stored_path } = await importFile()
  expect(original_filename).toBe(name)
  expect([`audio/${audio()[0]}`, stored_path.slice(-4)]).toEqual([stored_path, '.mp3'])
})

test('a recording that can’t be measured is imported all the same', async () => {
  const { importFile } = await studyAndFile('a.mp3', 'exit 1')
  expect(await importFile()).toMatchObject({ duration_seconds: null, format: 'mp3' })
})

test('nothing stays of an import that was cancelled or refused', async () => {
  const { chooseFile, audio, importFile } = await studyAndFile('notes.txt')
  await expect(importFile()).rejects.toThrow(
    'Unsupported file type ".txt". Please choose MP3, WAV, M4A or MP4.',
  )
  chooseFile.mockResolvedValueOnce(null)
  expect(await importFile()).toBeNull()
  const folder = join(userDataDir(), 'folder.mp3')
  mkdirSync(folder)
  chooseFile.mockResolvedValueOnce(folder)
  await expect(importFile()).rejects.toThrow('EISDIR')
  expect(audio()).toEqual([])
})

test('a copy that a crash cuts short is gone after the next start', async () => {
  const { project, audio, importFile } = await studyAndFile('a.mp3', 'exec sleep 60')
  void importFile().catch(() => {})
  await expect.poll(() => running.size).toBe(1)
  expect(audio()).toHaveLength(1)
  await restartAfterCrash()
  expect([listAudioFiles(project), audio()]).toEqual([[], []])
})

test('a study that is deleted during an import does not come back', async () => {
  const untilTold = 'while [ ! -e go ]; do sleep 0.02; done'
  const { project, chooseFile, audio, importFile } = await studyAndFile('a.mp3', untilTold)
  const importing = importFile()
  await expect.poll(() => audio()).toHaveLength(1)
  deleteProject(project)
  writeFileSync(join(userDataDir(), 'worker/go'), '')
  await expect(importing).rejects.toThrow('Project not found.')
  expect(audio()).toEqual([])
  await expect(importFile()).rejects.toThrow('Project not found.')
  expect(chooseFile).toHaveBeenCalledOnce()
})

test('the waveform of another study’s recording is not answered', async () => {
  const { page, project, importFile } = await studyAndFile('a.mp3')
  const { id } = await importFile()
  for (const study of [project, createProject({ title: 'Another' }).id]) {
    expect(await page.ask('audio.waveform', study, id)).toBeNull()
  }
})
