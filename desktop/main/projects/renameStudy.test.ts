import { renameSync, unlinkSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { filesWith } from '../../testing/filesWith'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { closeDatabase, openDatabase } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { redo, undo } from '../store/history'
import { createProject, getProjectMeta } from '../store/projects'
import { getAllSettings } from '../store/settings'
import { loadTranscript, transcriptAbsolutePath } from '../store/transcriptDocuments'
import { resyncAfterHistory } from '../transcript/resyncAfterHistory'
import { saveEditedTranscript } from '../transcript/saveEditedTranscript'
import { finishTitles, renameStudy } from './renameStudy'

temporaryDataFolder()

const interviews = ['one', 'two', 'three']
let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  for (const id of interviews) addInterview(project, id, makeDocument({ text: 'Hello.' }))
})

const titleIn = (interview: string) => loadTranscript(project, interview).project_title

test('a new title reaches every interview that can be read', async () => {
  unlinkSync(transcriptAbsolutePath(project, 'one'))
  await renameStudy(project, '  Shores ')
  expect(getProjectMeta(project).title).toBe('Shores')
  expect(['two', 'three'].map(titleIn)).toEqual(['Shores', 'Shores'])
})

test('no file keeps an earlier title, which may have been a name', async () => {
  const save = (text: string) =>
    saveEditedTranscript(project, 'one', { ...makeDocument({ text }), project_title: 'Wilhelmina' })
  await renameStudy(project, 'Wilhelmina')
  save('One.')
  undo(project)
  await renameStudy(project, '"Shores"')
  await vi.waitFor(() => expect(filesWith(['Wilhelmina'])).toEqual([]))
  redo(project)
  expect(loadTranscript(project, 'one')).toMatchObject({
    project_title: '"Shores"',
    segments: [{ text: 'One.' }],
  })
})

test('the last of two titles given in a row stands everywhere', async () => {
  await Promise.all([renameStudy(project, 'Shores'), renameStudy(project, 'Sands')])
  expect(interviews.map(titleIn)).toEqual(['Sands', 'Sands', 'Sands'])
})

test('the next start gives the title to interviews that the end of the application left out', async () => {
  const renaming = renameStudy(project, 'Shores')
  closeDatabase()
  await expect(renaming).rejects.toThrow()
  openDatabase()
  expect(interviews.map(titleIn)).not.toEqual(['Shores', 'Shores', 'Shores'])

  const folder = projectDir(project)
  renameSync(folder, `${folder}.away`)
  await finishTitles(project)
  renameSync(`${folder}.away`, folder)
  await finishTitles(project)
  expect(interviews.map(titleIn)).toEqual(['Shores', 'Shores', 'Shores'])
  await expect.poll(getAllSettings).toEqual({})
})

test('an editor that still has the earlier title doesn’t bring it back, and neither does an undo', async () => {
  const open = loadTranscript(project, 'one')
  saveEditedTranscript(project, 'one', { ...open, participant_pseudonym: 'Ada' })
  await renameStudy(project, 'Shores')
  saveEditedTranscript(project, 'one', { ...open, participant_pseudonym: 'Zoe' })
  expect(titleIn('one')).toBe('Shores')
  resyncAfterHistory(project, undo(project), 'undo')
  expect(loadTranscript(project, 'one')).toEqual({ ...open, project_title: 'Shores' })
})

const refusals: [title: string, id: () => string, sentence: string][] = [
  [' ', () => project, 'Project title is required.'],
  ['x'.repeat(301), () => project, 'Please shorten the project title to 300 characters.'],
  ['Shores', () => 'nothing', 'Project not found.'],
]
for (const [title, id, sentence] of refusals) {
  test(`says "${sentence}"`, () => expect(renameStudy(id(), title)).rejects.toThrow(sentence))
}
