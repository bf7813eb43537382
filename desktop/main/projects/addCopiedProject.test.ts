/*
 * Holds the two ways of getting a second copy of a project, duplicating it and restoring it from a
 * backup, to the same expectations. Before each test a small project is built with a recording,
 * one interview, two speakers, a pseudonym and a deadline; the loop over ways then defines five
 * tests for each way. They ask that the copy has the same content under ids of its own, shares
 * neither files nor undo steps with the first project, and leaves out unfinished transcripts. A
 * last test covers duplication alone, when the project folder is gone.
 */
import { appendFileSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { AUDIT_TRAIL_FILE } from '../../shared/study/analysisFileNames'
import { addInterview } from '../../testing/addInterview'
import { addRecording } from '../../testing/addRecording'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { listAnnotations } from '../analysis/coding/annotations'
import { annotationsRequests } from '../analysis/coding/annotationsRequests'
import type { RequestContext } from '../requests/handlers'
import { auditLog } from '../store/auditTrail'
import { change } from '../store/change'
import { projectDir, userDataDir } from '../store/dataFolder'
import { undo } from '../store/history'
import { markTranscriptDiarized } from '../store/interviews'
import { insertJob } from '../store/jobs'
import { getProjectDetail } from '../store/projectDetail'
import { createProject, getProjectMeta, renameProject, setProjectDeadline } from '../store/projects'
import { addPseudonym, listPseudonyms } from '../store/pseudonyms'
import { listSpeakers, replaceSpeakers } from '../store/speakers'
import { loadTranscript } from '../store/transcriptDocuments'
import { writeBackup } from './backupProject'
import { duplicateProject } from './duplicateProject'
import { historyRequests } from './historyRequests'
import { restoreBackup } from './restoreProject'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides', researcher_name: 'Ada', method_type: 'ipa' }).id
  addRecording(project, 'recording', { stored_path: 'audio/ann.wav' })
  addInterview(project, 'ann', makeDocument({ text: 'Low tide.' }), { audio_file_id: 'recording' })
  replaceSpeakers('ann', [
    { speaker: 'Ann', words: 1 },
    { speaker: 'Interviewer', words: 1 },
  ])
  addPseudonym(project, { real_value: 'Ann', pseudonym: 'Mary' })
  setProjectDeadline(project, '2026-10-04', null)
})

/**
 * copy is a function because project has no value yet when this list is built; it is read once a
 * test calls copy. names is the number of pseudonyms expected in the copy, 1 for a duplicate and 0
 * after a restore, and it also serves to tell the two ways apart where the deadline is checked.
 */
const ways: [name: string, copy: () => Promise<string>, title: string, names: number][] = [
  ['a duplicated', async () => (await duplicateProject(project)).id, 'Tides (copy)', 1],
  [
    'a restored',
    async () => {
      const archive = join(userDataDir(), 'tides.zip')
      await writeBackup(project, archive)
      return (await restoreBackup(archive)).projectId
    },
    'Tides (restored)',
    0,
  ],
]
for (const [name, copy, title, names] of ways) {
  test(`${name} project holds the same interviews under ids of its own`, async () => {
    const id = await copy()
    const { audioFiles, transcripts, ...meta } = getProjectDetail(id)
    expect(meta).toMatchObject({ title, researcher_name: 'Ada', method_type: 'ipa' })
    // A duplicate starts without the deadline, while a restored project keeps it.
    expect(meta.deadline).toBe(names ? null : '2026-10-04')
    expect(audioFiles).toMatchObject([{ stored_path: 'audio/ann.wav' }])
    expect(transcripts).toMatchObject([{ audio_file_id: audioFiles[0]?.id, title: 'ann' }])
    const interview = transcripts[0]?.id as string
    expect(listSpeakers(interview)).toEqual(['Ann', 'Interviewer'])
    expect(listPseudonyms(id)).toHaveLength(names)
    // Apart from project_id the two documents must be equal, so the turns keep their own ids in
    // the copy.
    expect(loadTranscript(id, interview)).toEqual({
      ...loadTranscript(project, 'ann'),
      project_id: id,
    })
    expect(readdirSync(projectDir(id)).sort()).toEqual(['audio', 'exports', 'transcripts'])
    // Restoring must leave no working folder or file of that prefix behind in the data folder.
    expect(readdirSync(userDataDir()).filter((entry) => entry.startsWith('restore'))).toEqual([])
  })

  test(`${name} project says so behind the longest title`, async () => {
    // Fifty times six characters, less the trimmed space, is 299. Either ending, 7 characters for
    // the copy and 11 for the restored one, would pass the limit of 300, so the title itself has
    // to be cut to make room.
    renameProject(project, 'Tides '.repeat(50).trim())
    const copied = getProjectMeta(await copy()).title
    expect(copied).toMatch(/^(Tides )+Tides… \([a-z]+\)$/)
    expect(copied.endsWith(title.slice('Tides'.length))).toBe(true)
    expect(copied.length).toBeLessThanOrEqual(300)
  })

  test(`${name} project shares no file with the first, whoever writes in place`, async () => {
    const folder = projectDir(project)
    const files = ['audio/ann.wav', 'exports/ann.docx', AUDIT_TRAIL_FILE, 'transcripts/ann.json']
    const contentsIn = (of: string) => files.map((file) => readFileSync(join(of, file), 'utf8'))
    writeFileSync(join(folder, 'audio/ann.wav'), 'sound')
    writeFileSync(join(folder, 'exports/ann.docx'), 'page')
    auditLog(project, 'Before the copy')

    // Not awaited yet, so that the next entry is logged while the copy is under way. The copied
    // trail must still end with the entry from before.
    const copying = copy()
    auditLog(project, 'During the copy')
    const copied = projectDir(await copying)
    expect(contentsIn(copied)[2]).toMatch(/Before the copy\n$/)

    for (const [changed, other] of [
      [copied, folder],
      [folder, copied],
    ] as const) {
      // Read anew for each direction, because the first round has already changed the files that
      // must stay as they are in the second.
      const before = contentsIn(other)
      for (const file of files) {
        // The r+ flag writes over the start of the existing file instead of truncating or
        // replacing it, so a file hard-linked into both projects would show the change on the
        // other side.
        writeFileSync(join(changed, file), 'other', { flag: 'r+' })
        appendFileSync(join(changed, file), 'more')
      }
      expect(contentsIn(other)).toEqual(before)
    }
  })

  test(`undo in ${name} project keeps to its own interviews`, async () => {
    const extracts = ['one', 'two'].map((quote) => {
      const { code_ids: _codes, ...extract } = makeAnnotation({ quote, transcript_id: 'ann' })
      const input = { ...extract, segment_id: 'turn-1', project_id: project }
      return annotationsRequests.add({} as RequestContext, project, input) as Annotation
    })
    markTranscriptDiarized('ann')
    const meta = { kind: 'identify-speakers', transcriptId: 'ann', diarizedBefore: false }
    // The work itself is empty; the step is recorded for its meta, which names the interview by id
    // and so has to name the copied interview once it is in the copy.
    change(project, 'Identify speakers', ['transcripts/ann.json'], () => {}, { meta })
    const before = getProjectDetail(project)

    const id = await copy()
    const [interview] = getProjectDetail(id).transcripts
    // Takes back the newest step, the speaker identification, and the diarized mark with it. The
    // plain undo further down then removes the extract “two”, so that only “one” is left.
    const undone = await historyRequests.undo({} as RequestContext, id)
    expect(undone?.meta).toEqual({ ...meta, transcriptId: interview?.id })
    expect(getProjectDetail(id).transcripts[0]?.diarized).toBe(false)
    undo(id)
    const [first] = extracts
    expect(listAnnotations(id)).toEqual([
      { ...first, project_id: id, transcript_id: interview?.id },
    ])
    // Two steps were undone in the copy, yet the first project keeps both extracts and its
    // diarized mark.
    expect(listAnnotations(project)).toEqual(extracts)
    expect(getProjectDetail(project)).toEqual(before)
  })

  test(`${name} project holds no interview that is still being transcribed`, async () => {
    addInterview(project, 'ben', makeDocument({ text: 'High tide.' }))
    replaceSpeakers('ben', [{ speaker: 'Ben', words: 1 }])
    const params_json = JSON.stringify({ transcriptId: 'ben' })
    insertJob({ id: 'job', project_id: project, kind: 'transcribe', label: null, params_json })
    // Leftovers must stay behind even when they belong to an interview that is copied: one of
    // these names begins with ann.json, and only ann.json itself may arrive.
    for (const unfinished of ['ben.json.tmp', 'ann.json.diarised.json', 'ben.1a2b.part']) {
      writeFileSync(join(projectDir(project), 'transcripts', unfinished), 'High tide.')
    }
    const id = await copy()
    expect(getProjectDetail(id).transcripts.map(({ title }) => title)).toEqual(['ann'])
    expect(readdirSync(join(projectDir(id), 'transcripts'))).toEqual(['ann.json'])
  })
}

test('a project that has lost its folder can still be duplicated', async () => {
  // Only the folder goes. The interview is still listed in the copy, and the three subfolders are
  // made afresh.
  rmSync(projectDir(project), { recursive: true })
  const { id } = await duplicateProject(project)
  expect(getProjectDetail(id).transcripts).toHaveLength(1)
  expect(readdirSync(projectDir(id)).sort()).toEqual(['audio', 'exports', 'transcripts'])
})
