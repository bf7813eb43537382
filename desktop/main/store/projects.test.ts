import { existsSync, readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { addRecording } from '../../testing/addRecording'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { getDb } from './database'
import { projectDir, projectsRoot } from './dataFolder'
import { getTranscriptMeta, setTranscriptDone } from './interviews'
import { insertJob, updateJob } from './jobs'
import { projectDetailForScreens } from './projectDetail'
import {
  createProject,
  deleteProject,
  getProjectMeta,
  listProjects,
  renameProject,
  setProjectCover,
  setProjectCoverLabel,
  setProjectDeadline,
  setProjectInterviewer,
  setProjectMethod,
} from './projects'
import { deleteAudioFile, getAudioFile } from './recordings'
import { getInterviewerProfile, setInterviewerProfile } from './settings'
import { listSpeakers, replaceSpeakers } from './speakers'

temporaryDataFolder()

test('a new project is stored clean, with its folders', () => {
  const project = createProject({ title: '  Tides ', method_type: 'astrology', description: ' d ' })
  expect(project).toMatchObject({
    title: 'Tides',
    method_type: 'other',
    description: 'd',
    researcher_name: '',
    cover_id: null,
  })
  expect(readdirSync(projectDir(project.id)).sort()).toEqual(['audio', 'exports', 'transcripts'])
  expect(() => createProject({ title: '  ' })).toThrow('Project title is required.')
  expect(listProjects()).toEqual([{ ...project, interview_count: 0 }])
})

test('an id that could be a path finds no project', () => {
  for (const id of ['', '.', '..', '../x', 'a/b', 'a\\b', 'a\0', undefined as unknown as string]) {
    expect(() => projectDir(id), JSON.stringify(id)).toThrow('Project not found.')
  }
  expect(existsSync(projectsRoot())).toBe(false)
})

test('an interview is held back while its transcription runs', () => {
  const { id } = createProject({ title: 'Tides' })
  for (const interview of ['one', 'two', 'three']) addInterview(id, interview)
  const jobs: [job: string, kind: 'transcribe' | 'diarize', params: string | null][] = [
    ['transcribing', 'transcribe', JSON.stringify({ transcriptId: 'two' })],
    ['identifying', 'diarize', JSON.stringify({ transcriptId: 'one' })],
    ['damaged', 'transcribe', '{"transcriptId": "three"'],
    ['empty', 'transcribe', null],
  ]
  for (const [job, kind, params_json] of jobs) {
    insertJob({ id: job, project_id: id, kind, label: null, params_json })
  }
  expect(listProjects()[0]?.interview_count).toBe(2)
  const { transcripts, transcribing } = projectDetailForScreens(id)
  expect(transcripts.map((interview) => interview.id)).toEqual(['three', 'one'])
  expect(transcribing).toEqual([
    { id: 'two', title: 'two', audio_file_id: null, job_id: 'transcribing' },
  ])

  updateJob('transcribing', { status: 'succeeded' })
  expect(listProjects()[0]?.interview_count).toBe(3)
  expect(projectDetailForScreens(id)).toMatchObject({ transcribing: [], transcripts: [{}, {}, {}] })
})

test('only some changes move a project to the top', () => {
  const first = createProject({ title: 'First' }).id
  const second = createProject({ title: 'Second' }).id
  getDb().exec("UPDATE projects SET updated_at = '2020-01-01T00:00:00.000Z'")
  const order = () => listProjects().map(({ title }) => title)
  setProjectCover(first, 'indigo/plain')
  setProjectCoverLabel(first, `  ${'label '.repeat(5)}`)
  expect(order()).toEqual(['Second', 'First'])
  expect(getProjectMeta(first).cover_label).toBe('label label label label')
  renameProject(first, ' Third ')
  expect(order()).toEqual(['Third', 'Second'])
  expect(() => setProjectCover(second, 'indigo')).toThrow('Unknown cover.')
})

test('a study date is a real day', () => {
  const { id } = createProject({ title: 'Tides' })
  for (const day of ['2025-02-29', '2024-13-01', '2024-1-1', '']) {
    expect(() => setProjectDeadline(id, day, null), day).toThrow('Choose a date.')
  }
  setProjectDeadline(id, '2024-02-29', ' Draft  due ')
  expect(getProjectMeta(id)).toMatchObject({ deadline: '2024-02-29', deadline_label: 'Draft due' })
  setProjectDeadline(id, null, 'Draft due')
  expect(getProjectMeta(id)).toMatchObject({ deadline: null, deadline_label: null })
})

test('an interviewer without a name has no picture either', () => {
  const { id } = createProject({ title: 'Tides' })
  setProjectInterviewer(id, { name: 'Ada', avatarId: 'cat:1;kind=tabby' })
  expect(getProjectMeta(id).interviewer_avatar_id).toBe('cat:1;kind=tabby')
  setProjectInterviewer(id, { name: '  ', avatarId: 'cat:1;kind=tabby' })
  expect(getProjectMeta(id)).toMatchObject({ interviewer_name: null, interviewer_avatar_id: null })
  expect(getInterviewerProfile()).toEqual({ name: '', avatarId: null })
  setInterviewerProfile({ name: `Ada\n${'a'.repeat(70)}`, avatarId: 'nobody' })
  expect(getInterviewerProfile()).toEqual({ name: `Ada ${'a'.repeat(56)}`, avatarId: null })
})

test('the method never changes', () => {
  const { id } = createProject({ title: 'Tides', method_type: 'ipa' })
  setProjectMethod(id, 'ipa')
  expect(() => setProjectMethod(id, 'general')).toThrow(/^This project’s research method is fixed/)
})

test('an interview outlives its recording, and nothing outlives its project', () => {
  const { id } = createProject({ title: 'Tides' })
  addRecording(id, 'recording')
  addInterview(id, 'one', undefined, { audio_file_id: 'recording' })
  setTranscriptDone('one', true)
  deleteAudioFile('recording')
  expect(getAudioFile('recording')).toBeNull()
  expect(getTranscriptMeta('one')).toMatchObject({ audio_file_id: null, done: true })

  replaceSpeakers('one', [
    { speaker: 'Ada', words: 1 },
    { speaker: 'Ben', words: 1 },
  ])
  expect(() =>
    replaceSpeakers('one', [
      { speaker: 'Cy', words: 1 },
      { speaker: 'Cy', words: 1 },
    ]),
  ).toThrow()
  expect(listSpeakers('one')).toEqual(['Ada', 'Ben'])
  deleteProject(id)
  expect(listSpeakers('one')).toEqual([])
  expect(getTranscriptMeta('one')).toBeNull()
  expect(() => deleteProject(id)).toThrow('Project not found.')
  expect(() => setTranscriptDone('one', true)).toThrow('Unknown transcript.')
})
