import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import {
  ANNOTATIONS_FILE,
  AUDIT_TRAIL_FILE,
  FRAMEWORK_FILE,
} from '../../shared/study/analysisFileNames'
import { addInterview } from '../../testing/addInterview'
import { filesWith } from '../../testing/filesWith'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeFrameworkCategory, makeFrameworkComparison } from '../../testing/makeFrameworkState'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { listAnnotations } from '../analysis/coding/annotations'
import { annotationsRequests } from '../analysis/coding/annotationsRequests'
import { readFramework, saveFramework } from '../analysis/framework/frameworkWorkspace'
import { historyRequests } from '../projects/historyRequests'
import { finishTitles } from '../projects/renameStudy'
import type { RequestContext } from '../requests/handlers'
import { change } from '../store/change'
import { closeDatabase, getDb, openDatabase } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { recordExport } from '../store/exports'
import { getJob, insertJob } from '../store/jobs'
import { createProject } from '../store/projects'
import { getAllSettings } from '../store/settings'
import { renameInterview } from './renameInterview'

temporaryDataFolder()

const page = {} as RequestContext

test('after a new title no undo step and no line of the audit trail has the earlier one', async () => {
  const project = createProject({ title: 'Tides' }).id
  for (const id of ['one', 'two']) addInterview(project, id, makeDocument({ text: 'Low tide.' }))
  renameInterview('one', 'Wilhelmina')
  const params_json = JSON.stringify({ transcriptId: 'one' })
  const job = { id: 'job', project_id: project, label: 'Wilhelmina', params_json }
  insertJob({ ...job, kind: 'diarize' })
  const file = { path: 'Wilhelmina transcript.docx', format: 'clean_docx', anonymised: false }
  recordExport(project, { ...file, transcriptId: 'one' })
  const add = (transcript_id: string, transcript_title: string) => {
    const place = { transcript_id, transcript_title, segment_id: 'turn-1' }
    annotationsRequests.add(page, project, { ...makeAnnotation({ quote: 'Low tide' }), ...place })
  }
  add('one', 'Wilhelmina')
  add('two', 'two')
  change(project, 'Move theme', [ANNOTATIONS_FILE, AUDIT_TRAIL_FILE], () => undefined)
  add('one', 'Wilhelmina')
  historyRequests.undo(page, project)

  renameInterview('one', 'Interview 1')
  await vi.waitFor(() => expect(filesWith(['Wilhelmina'])).toEqual([]))
  expect(getJob('job')?.label).toBe('Interview 1')
  historyRequests.redo(page, project)
  expect(listAnnotations(project).map((extract) => extract.transcript_title)).toEqual([
    'Interview 1',
    'two',
    'Interview 1',
  ])
  historyRequests.undo(page, project)
  historyRequests.undo(page, project)
  expect(filesWith(['Wilhelmina'])).toEqual([])
})

test('what was written about cases of a framework calls a renamed interview by its new title', async () => {
  const project = createProject({ title: 'Tides', method_type: 'framework' }).id
  for (const id of ['one', 'two']) addInterview(project, id, makeDocument({ text: 'Low tide.' }))
  renameInterview('one', 'Wilhelmina')
  const written = (title: string) => ({
    categories: [
      makeFrameworkCategory({ comparison: `Difference — two and ${title}: She waits.` }),
    ],
    comparisons: [
      makeFrameworkComparison({
        title,
        memo: `Both wait.\nDifference — Source overview: ${title} and two: Longer.`,
        caseIds: ['one'],
      }),
    ],
  })
  const save = (fields: object) => {
    const state = readFramework(project)
    saveFramework(project, state.revision, { ...state, ...fields }, 'Edit')
  }
  save(written('Wilhelmina'))
  save({ findings: 'Waiting.' })
  save({ findings: 'Waiting is long.' })
  historyRequests.undo(page, project)
  const { revision } = readFramework(project)

  renameInterview('one', 'Interview 1')
  expect(readFramework(project)).toMatchObject(written('Interview 1'))
  expect(readFramework(project).revision).not.toBe(revision)
  // Before its steps have the new title.
  historyRequests.undo(page, project)
  expect(readFramework(project)).toMatchObject(written('Interview 1'))
  await vi.waitFor(() => expect(filesWith(['Wilhelmina'])).toEqual([]))
  historyRequests.redo(page, project)
  expect(readFramework(project)).toMatchObject(written('Interview 1'))
})

test('a new title that is refused stands nowhere', () => {
  const project = createProject({ title: 'Tides', method_type: 'framework' }).id
  addInterview(project, 'one', makeDocument({ text: 'Low tide.' }))
  renameInterview('one', 'Ann')
  const place = { transcript_id: 'one', transcript_title: 'Ann', segment_id: 'turn-1' }
  annotationsRequests.add(page, project, { ...makeAnnotation({ quote: 'Low tide' }), ...place })
  const state = readFramework(project)
  const comparisons = [makeFrameworkComparison({ title: 'Ann', caseIds: ['one'] })]
  saveFramework(project, state.revision, { ...state, comparisons }, 'Compare')
  // The database refuses it in the end, with all files written.
  getDb().exec(`CREATE TABLE nowhere (id REFERENCES projects DEFERRABLE INITIALLY DEFERRED);
    CREATE TRIGGER no_room AFTER UPDATE ON transcripts BEGIN INSERT INTO nowhere VALUES ('none'); END`)
  expect(() => renameInterview('one', 'Wilhelmina')).toThrow('FOREIGN KEY')
  expect(filesWith(['Wilhelmina'])).toEqual([])
  getDb().exec('DROP TRIGGER no_room')
  // Written after the extracts.
  mkdirSync(join(projectDir(project), `${FRAMEWORK_FILE}.tmp`))
  expect(() => renameInterview('one', 'Wilhelmina')).toThrow('EISDIR')
  expect(filesWith(['Wilhelmina'])).toEqual([])
})

test('the next start takes an earlier title out of the undo steps that the end of the application left', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const project = createProject({ title: 'Tides' }).id
  addInterview(project, 'one', makeDocument({ text: 'Low tide.' }))
  renameInterview('one', 'Wilhelmina')
  const place = { transcript_id: 'one', transcript_title: 'Wilhelmina', segment_id: 'turn-1' }
  for (const quote of ['Low', 'tide', 'Low tide']) {
    annotationsRequests.add(page, project, { ...makeAnnotation({ quote }), ...place })
  }
  renameInterview('one', 'Interview 1')
  closeDatabase()
  await expect.poll(() => log.mock.calls).toHaveLength(1)
  expect(filesWith(['Wilhelmina'])).not.toEqual([])

  openDatabase()
  await finishTitles(project)
  await vi.waitFor(() => expect(filesWith(['Wilhelmina'])).toEqual([]))
  await expect.poll(getAllSettings).toEqual({})
})
