import { writeFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { REPEATS_EXTRACTS } from '../../shared/notes/noteChanges'
import { ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { annotationsPath } from '../store/analysisFolder'
import { change } from '../store/change'
import { listHistory, redo, undo } from '../store/history'
import { getTranscriptMeta } from '../store/interviews'
import { readJson, writeJson } from '../store/jsonFiles'
import { createProject } from '../store/projects'
import { loadTranscript } from '../store/transcriptDocuments'
import { renameSpeakers } from './renameSpeakers'
import { resyncAfterHistory } from './resyncAfterHistory'
import { saveEditedTranscript } from './saveEditedTranscript'

temporaryDataFolder()

let project: string
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000 })
  project = createProject({ title: 'Tides' }).id
  addInterview(project, 'one', makeDocument({ text: 'First.' }, { text: 'Second.' }))
  return () => vi.useRealTimers()
})

const wait = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)
const stored = () => loadTranscript(project, 'one')
const labels = () => listHistory(project).entries.map(({ label }) => label)

/** Saves the interview with these fields changed, turn by turn. */
function save(...turns: Partial<TranscriptSegment>[]): void {
  const { segments, ...document } = stored()
  saveEditedTranscript(project, 'one', {
    ...document,
    segments: segments.map((segment, index) => ({ ...segment, ...turns[index] })),
  })
}

/** Stores extracts as their own request does, before the interview follows. */
function changeExtracts(label: string, extracts: Partial<Annotation>[]): void {
  change(project, label, [ANNOTATIONS_FILE], () => writeJson(annotationsPath(project), extracts))
}

const note = (fields: Partial<Annotation> = {}): Partial<Annotation> => ({
  transcript_id: 'one',
  line_number: 1,
  note_kind: 'linguistic',
  note_text: 'Slow.',
  created_at: new Date().toISOString(),
  ...fields,
})

test('corrections made in one go are one step, and the database follows', () => {
  save({ text: 'One.', speaker: 'Ada' })
  wait(19)
  save({ text: 'One and a half.' })
  expect(labels()).toEqual(['Edit transcript notes'])
  wait(1)
  save({})
  expect(labels()).toHaveLength(2)
  undo(project)
  resyncAfterHistory(project, undo(project), 'undo')
  expect(stored().segments[0]).toMatchObject({ text: 'First.', speaker: 'Participant' })
})

test('a note without a record that goes comes back without what was typed around it', () => {
  save({ linguistic_notes: 'Slow.' })
  const { segments, ...document } = stored()
  const [first, ...others] = segments as [TranscriptSegment]
  const without = { ...document, segments: [{ ...first, linguistic_notes: '' }, ...others] }
  saveEditedTranscript(project, 'one', without, null, 'Remove note')
  save({ conceptual_notes: 'Why?' })
  expect(labels()).toEqual(['Edit transcript notes', 'Remove note', 'Edit transcript notes'])
  undo(project)
  undo(project)
  expect(stored().segments[0]?.linguistic_notes).toBe('Slow.')
})

test('a note that was emptied before its field was left comes back with its line', () => {
  changeExtracts('Add note', [makeAnnotation({ id: 'note', ...note({ note_text: 'Slow.' }) })])
  save({ linguistic_notes: 'Slow.' })
  wait(30)
  save({ linguistic_notes: '' })
  wait(30)
  saveEditedTranscript(project, 'one', stored(), { note: null })
  expect(readJson(annotationsPath(project), null)).toEqual([])
  undo(project)
  expect(stored().segments[0]?.linguistic_notes).toBe('Slow.')
  expect(readJson(annotationsPath(project), null)).toMatchObject([{ note_text: 'Slow.' }])
})

test('one undo takes back a note and its line, however late that is stored', () => {
  changeExtracts('Add note', [note()])
  wait(60)
  const { segments, ...document } = stored()
  const [first, ...others] = segments as [TranscriptSegment]
  const noted = { ...document, segments: [{ ...first, linguistic_notes: 'Slow.' }, ...others] }
  saveEditedTranscript(project, 'one', noted, null, REPEATS_EXTRACTS)
  expect(labels()).toEqual(['Add note'])
  undo(project)
  expect(stored().segments[0]?.linguistic_notes).toBe('')
  expect(readJson(annotationsPath(project), null)).toBeNull()
})

test('what is typed right after an extract was saved is undone by itself', () => {
  changeExtracts('Save quotation', [note({ note_kind: 'none', note_text: '' })])
  save({}, { experiential_statement: 'Waiting' })
  expect(labels()).toEqual(['Edit transcript notes', 'Save quotation'])
})

test('extracts follow their words when turns are joined, under the same undo step', () => {
  const saveTexts = (...texts: string[]) =>
    saveEditedTranscript(project, 'one', makeDocument(...texts.map((text) => ({ text }))))
      .hasMovedExtracts
  const places = () =>
    readJson<Annotation[]>(annotationsPath(project), []).map((one) => [
      one.segment_id,
      one.quote_start,
    ])
  saveTexts('Yes.', 'Yes.')
  const place = { segment_id: 'turn-2', quote: 'Yes.', quote_start: 0, quote_end: 4 }
  changeExtracts('Save quotation', [{ transcript_id: 'one', ...place }])
  wait(30)
  expect(saveTexts('Yes. Yes.')).toBe(true)
  expect(places()).toEqual([['turn-1', 5]])
  expect(saveTexts('Yes. Yes. No.')).toBe(false)
  undo(project)
  undo(project)
  expect([stored().segments.length, places()]).toEqual([2, [['turn-2', 0]]])
  redo(project)
  expect([stored().segments.length, places()]).toEqual([1, [['turn-1', 5]]])
})

test('damaged extracts keep no words from being saved', () => {
  vi.spyOn(console, 'error').mockReturnValueOnce()
  change(project, 'Damage', [ANNOTATIONS_FILE], () => {
    writeFileSync(annotationsPath(project), '[{')
  })
  wait(30)
  save({ text: 'One.' })
  expect(stored().segments[0]?.text).toBe('One.')
})

test('speakers made readable on opening are nobody’s change', () => {
  save({ speaker: 'SPEAKER_00', anonymised_speaker: 'SPEAKER_00' }, { speaker: 'SPEAKER_11' })
  change(project, 'Identify speakers', ['transcripts/one.json'], () => {})
  save({ speaker: 'Speaker 1', anonymised_speaker: '' }, { speaker: 'Speaker 12' })
  expect(labels()[0]).toBe('Identify speakers')
  expect(stored().segments.map(({ speaker }) => speaker)).toEqual(['Speaker 1', 'Speaker 12'])
  save({ speaker: 'Ada' })
  expect(labels()[0]).toBe('Edit transcript notes')
})

test('nothing is recorded for what can’t be saved', () => {
  const save = (id: string, document: unknown) => () =>
    saveEditedTranscript(project, id, document as TranscriptDocument)
  expect(save('two', makeDocument())).toThrow('Transcript not found.')
  for (const document of [null, { segments: {} }, { segments: [null] }]) {
    expect(save('one', document)).toThrow('Invalid transcript document.')
  }
  expect(labels()).toEqual([])
})

test('two speakers change places in one step', () => {
  save({ speaker: 'Ada', anonymised_speaker: 'Zoe' }, { speaker: 'Ben' })
  const renamed = renameSpeakers(project, 'one', { Ada: 'Ben', Ben: 'Ada', toString: 'x' })
  expect(renamed.segments).toMatchObject([
    { speaker: 'Ben', anonymised_speaker: '' },
    { speaker: 'Ada' },
  ])
  expect(stored()).toEqual(renamed)
  renameSpeakers(project, 'one', { Cy: 'Di', Ada: 'Ada' })
  renameSpeakers(project, 'one', null)
  expect(labels()).toEqual(['Rename speakers', 'Edit transcript notes'])
})

test('undoing an identification takes back its mark, in a duplicated study too', () => {
  const meta = { kind: 'identify-speakers', transcriptId: 'in-the-first-study' }
  change(project, 'Identify speakers', ['transcripts/one.json'], () => {}, { meta })
  const step = undo(project)
  const isIdentified = () => getTranscriptMeta('one')?.diarized
  resyncAfterHistory(project, step, 'redo')
  expect(isIdentified()).toBe(true)
  resyncAfterHistory(project, step, 'undo')
  expect(isIdentified()).toBe(false)
})
