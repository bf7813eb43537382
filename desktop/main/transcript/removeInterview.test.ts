import { cpSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import { beforeEach, expect, test } from 'vitest'
import { ANALYTIC_FILE, ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import { addInterview } from '../../testing/addInterview'
import { auditedLines } from '../../testing/auditedLines'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { getStudioNote, keepStudioNote, setStudioNote } from '../analysis/notes/studioNotes'
import { diaryRequests } from '../analysis/records/diaryRequests'
import { historyRequests } from '../projects/historyRequests'
import {
  analysisDir,
  annotationsPath,
  auditTrailPath,
  ensureAnalysis,
  ipaPath,
} from '../store/analysisFolder'
import { auditLog } from '../store/auditTrail'
import { change } from '../store/change'
import { closeDatabase, getDb, openDatabase } from '../store/database'
import { projectDir, setDataFolder, userDataDir } from '../store/dataFolder'
import { listHistory, redo, undo } from '../store/history'
import { getTranscriptMeta } from '../store/interviews'
import { getJob, insertJob, updateJob } from '../store/jobs'
import { readJson, writeJson } from '../store/jsonFiles'
import { createProject } from '../store/projects'
import { finishDeletions, withHistory } from '../store/removeForGood'
import { loadTranscript } from '../store/transcriptDocuments'
import { removeInterview } from './removeInterview'
import { saveEditedTranscript } from './saveEditedTranscript'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  addInterview(project, 'one', makeDocument({ text: 'Bladderwrack.' }))
  addInterview(project, 'two', makeDocument({ text: 'Plain words.' }))
  ensureAnalysis(project)
})

/** Files of the study that hold a word of the interview to be deleted. */
const filesWithItsWords = () =>
  ['transcripts', 'analysis/.history'].flatMap((folder) =>
    readdirSync(join(projectDir(project), folder)).filter((name) =>
      readFileSync(join(projectDir(project), folder, name), 'utf8').includes('Bladderwrack'),
    ),
  )

test('no file keeps a word of a deleted interview, and undo passes over it', async () => {
  const turn = { segment_id: 'turn-1', line_number: 1, speaker: 'Participant' }
  const place = { ...turn, quote_start: 0, quote_end: 12 }
  const ofOne = { id: 'a', transcript_id: 'one', quote: 'Bladderwrack', ...place }
  const ofTwo = { id: 'b', transcript_id: 'two', quote: 'Plain' }
  const extracts = (label: string, ...stored: object[]) => {
    change(project, label, [ANNOTATIONS_FILE], () => writeJson(annotationsPath(project), stored))
  }
  extracts('One quoted', ofOne)
  extracts('Both quoted', ofOne, ofTwo)
  extracts('One coded', { ...ofOne, code_ids: ['kelp'] }, ofTwo)
  saveEditedTranscript(project, 'one', makeDocument({ text: 'Bladderwrack again.' }))
  extracts('One taken out, two noted', { ...ofTwo, memo: 'Hm.' })
  change(project, 'Both', ['transcripts/one.json', 'transcripts/two.json'], () => {})
  undo(project)
  undo(project)
  redo(project)
  for (const name of [
    'transcripts/one.json.tmp',
    'transcripts/one.json.diarised.json',
    'transcripts/one.json.diarised.1a2b3c4d.part',
    'analysis/.history/stray.json',
  ]) {
    writeFileSync(join(projectDir(project), name), 'Bladderwrack')
  }

  await removeInterview(project, 'one')
  expect(filesWithItsWords()).toEqual([])
  expect(getTranscriptMeta('one')).toBeNull()
  expect(listHistory(project).entries.map(({ label, undone }) => [label, undone])).toEqual([
    ['Both', true],
    ['One taken out, two noted', false],
    ['Both quoted', false],
  ])
  undo(project)
  expect(readJson(annotationsPath(project), null)).toEqual([ofTwo])
  undo(project)
  while (redo(project));
  expect(existsSync(join(projectDir(project), 'transcripts/one.json'))).toBe(false)
})

test('the audit trail forgets what diary entries about a deleted interview were called', async () => {
  const write = (title: string, transcript_id: string) =>
    diaryRequests.add(undefined as never, project, { title, text: '', transcript_id })
  const ofOne = await write('Meeting Ann', 'one')
  await write('Meeting Ben', 'two')
  diaryRequests.remove(undefined as never, project, ofOne.id)
  await removeInterview(project, 'one')
  const trail = readFileSync(auditTrailPath(project), 'utf8')
  expect(trail.match(/(?<=: ).+/g)).toEqual([
    'reflexive diary entry added: "…"',
    'reflexive diary entry added: "Meeting Ben"',
    'reflexive diary entry deleted: "…"',
  ])
})

test('the audit trail forgets what no undo step tells of any more, but nothing from before the interview', async () => {
  const lines = ['PET created: "Her garden"', 'reflexive diary entry deleted: "Meeting Ann"']
  const before = lines.map((line) => `- 2020-01-02T10:00:00.000Z: ${line}\n`).join('')
  writeFileSync(auditTrailPath(project), before)
  for (const line of lines) auditLog(project, line)
  writeJson(ipaPath(project), { pets: [{ name: 'His boat', transcript_id: 'two' }], gets: [] })
  auditLog(project, 'PET created: "His boat"')
  await removeInterview(project, 'one')
  expect(auditedLines(project)).toEqual([
    ...lines,
    'PET created: "…"',
    'reflexive diary entry deleted: "…"',
    'PET created: "His boat"',
  ])
})

test('a reflection that an undo takes back waits beside the interview that opens then', async () => {
  setStudioNote(project, 'reflection:ipa:gets:one', 'All of them wait.')
  keepStudioNote(project, 'reflection:ipa:gets:one', { title: 'Reflection' })
  await removeInterview(project, 'one')
  setStudioNote(project, 'reflection:ipa:gets:two', 'So do I.')

  expect(undo(project)?.label).toBe('Save reflection')
  expect(getStudioNote(project, 'reflection:ipa:gets:two').text).toBe(
    'All of them wait.\n\nSo do I.',
  )
})

/** The first is archived and goes with its interview, the second stays. */
const tellAccounts = () =>
  writeJson(join(projectDir(project), ANALYTIC_FILE), {
    accounts: [
      { id: 'hers', archived: true, transcriptIds: ['one'] },
      { id: 'his', transcriptIds: ['two'] },
    ],
  })

test('a reflection on an account that went with its interview waits beside the next account', async () => {
  tellAccounts()
  setStudioNote(project, 'reflection:analytic:explore:hers', 'All of them wait.')
  keepStudioNote(project, 'reflection:analytic:explore:hers', { title: 'Reflection' })
  await removeInterview(project, 'one')
  undo(project)
  const { text } = getStudioNote(project, 'reflection:analytic:explore:his')
  expect(text).toBe('All of them wait.')
})

test('jobs forget the name of a deleted interview, and of no other', async () => {
  for (const id of ['one', 'two']) {
    const params_json = JSON.stringify({ transcriptId: id })
    insertJob({ id, project_id: project, kind: 'diarize', label: `Ann, ${id}`, params_json })
    updateJob(id, { status: 'failed', message: 'Details: Ann.wav' })
  }
  await removeInterview(project, 'one')
  expect(['one', 'two'].map((id) => getJob(id)?.label)).toEqual([null, 'Ann, two'])
  expect(getJob('one')).toMatchObject({ message: null, params_json: '{}' })
})

test('a long name is found in the shortened one of an unfinished file', async () => {
  const name = `${'Harbour '.repeat(10)}1`
  addInterview(project, 'long', makeDocument(), { json_path: `transcripts/${name}.json` })
  const unfinished = join(projectDir(project), `transcripts/${name.slice(0, 60)}.1a2b3c4d.part`)
  writeFileSync(unfinished, '')
  await removeInterview(project, 'long')
  expect(existsSync(unfinished)).toBe(false)
})

/** Five steps that hold words of the interview, with and without those of another. */
function editBoth(): void {
  for (const step of [1, 2, 3, 4, 5]) {
    const both = ['transcripts/one.json', 'transcripts/two.json']
    change(project, `${step}`, both.slice(step % 2), () => {})
    change(project, `Only ${step}`, ['transcripts/one.json'], () => {})
  }
}

test('others are answered during a deletion, and none of them brings the interview back', async () => {
  editBoth()
  const document = makeDocument({ text: 'Bladderwrack.' })
  const ask = (direction: 'undo' | 'redo') =>
    historyRequests[direction](undefined as never, project)
  const deletion = removeInterview(project, 'one')
  const undone = ask('undo')
  expect(filesWithItsWords()).not.toEqual([])
  expect(() => saveEditedTranscript(project, 'one', document)).toThrow('Transcript not found.')
  saveEditedTranscript(project, 'two', makeDocument({ text: 'Written meanwhile.' }))
  await deletion
  expect(filesWithItsWords()).toEqual([])

  expect(await undone).toMatchObject({ label: 'Edit transcript notes' })
  expect(loadTranscript(project, 'two').segments[0]?.text).toBe('Plain words.')
  while (await ask('undo'));
  while (await ask('redo'));
  expect(filesWithItsWords()).toEqual([])
  expect(loadTranscript(project, 'two').segments[0]?.text).toBe('Written meanwhile.')
})

test('a deletion that a crash cuts short is finished by the next start', async () => {
  editBoth()
  const [dataFolder, crashed] = [userDataDir(), `${userDataDir()}-crashed`]
  let isDeleted = false
  const deletion = removeInterview(project, 'one').then(() => {
    isDeleted = true
  })
  for (let moment = 0; !isDeleted; moment++) {
    cpSync(dataFolder, join(crashed, `${moment}`), { recursive: true })
    await setImmediate()
  }
  await deletion
  closeDatabase()

  const moments = readdirSync(crashed)
  expect(moments.length).toBeGreaterThan(5)
  for (const moment of moments) {
    setDataFolder(join(crashed, moment))
    openDatabase()
    finishDeletions(project)
    expect(getTranscriptMeta('one')).toBeNull()
    await withHistory(project, () => undefined)
    expect(filesWithItsWords()).toEqual([])
    closeDatabase()
  }
  rmSync(crashed, { recursive: true })
  setDataFolder(dataFolder)
})

test('an interview that could not be deleted is not deleted by the next start', async () => {
  getDb().exec(`CREATE TRIGGER full_disk BEFORE DELETE ON transcripts
    BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END`)
  await expect(removeInterview(project, 'one')).rejects.toThrow('full')
  getDb().exec('DROP TRIGGER full_disk')
  finishDeletions(project)
  expect(getTranscriptMeta('one')).not.toBeNull()
})

test('thoughts that wait beside an account keep the interview that it would go with', async () => {
  tellAccounts()
  setStudioNote(project, 'reflection:analytic:explore:his', 'They wait.')
  setStudioNote(project, 'reflection:analytic:explore:hers', 'She waits.')
  await expect(removeInterview(project, 'one')).rejects.toThrow(
    'used by loose thoughts (“She waits.”).',
  )
  setStudioNote(project, 'reflection:analytic:explore:hers', '')
  await removeInterview(project, 'one')
})

test('undo brings back no episode that a deleted interview alone told', async () => {
  writeJson(annotationsPath(project), [{ id: 'a', transcript_id: 'one' }])
  const path = join(analysisDir(project), 'method-workspace.json')
  const tell = (label: string, transcriptIds: string[], episodes: Record<string, string[]>) =>
    change(project, label, [ANALYTIC_FILE], () => {
      const told = Object.entries(episodes).map(([id, evidenceIds]) => ({ id, evidenceIds }))
      writeJson(path, { accounts: [{ id: 'shared', transcriptIds, episodes: told }] })
    })
  tell('Tell', ['one', 'two'], { hers: ['a'], kept: ['a'], blank: [] })
  tell('Take out', ['two'], { kept: [], blank: [], new: [] })
  await removeInterview(project, 'one')
  undo(project)
  expect(readJson(path, null)).toEqual({
    accounts: [
      {
        ...{ id: 'shared', transcriptIds: ['two'] },
        episodes: ['kept', 'blank'].map((id) => ({ id, evidenceIds: [] })),
      },
    ],
  })
})

test('a damaged step goes with all older ones', async () => {
  const write = (label: string, text: string) =>
    change(project, label, [ANNOTATIONS_FILE], () => writeFileSync(annotationsPath(project), text))
  const quoting = (...ids: string[]) => JSON.stringify(ids.map((id) => ({ transcript_id: id })))
  write('Oldest', quoting('one', 'two'))
  write('Older', `${quoting('one')},`)
  write('Damaged', quoting('one'))
  write('Newest', quoting('two'))
  await removeInterview(project, 'one')
  expect(listHistory(project).entries.map(({ label }) => label)).toEqual(['Newest'])
})
