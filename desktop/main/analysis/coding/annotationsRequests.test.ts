/*
 * Runs the extract requests against a real project in a temporary folder and checks what is
 * stored, what the undo steps are called and what is refused. The helpers at the top go through
 * the same handlers as the app, so place, time and label are worked out as in use. Two tables pair
 * an added or changed extract with the label expected for it.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Annotation, AnnotationPatch, NewAnnotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { addInterview } from '../../../testing/addInterview'
import { addRecording } from '../../../testing/addRecording'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { annotationsPath, auditTrailPath } from '../../store/analysisFolder'
import { projectDir } from '../../store/dataFolder'
import { listHistory, nextChanges, undo } from '../../store/history'
import { writeJson } from '../../store/jsonFiles'
import { createProject } from '../../store/projects'
import { ipaRequests } from '../ipa/ipaRequests'
import { codebookRequests } from '../records/codebookRequests'
import { themesRequests } from '../records/themesRequests'
import { annotationsRequests } from './annotationsRequests'
import { listCodes } from './codes'

temporaryDataFolder()

const request = {} as RequestContext

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
})

const list = () => annotationsRequests.list(request, project) as Annotation[]
/**
 * The label of the step that would be undone next, hence of the change just made.
 */
const label = () => nextChanges(project).undo

/**
 * Marks are passed apart from the other fields, and replace whatever flags makeAnnotation or the
 * fields carry.
 */
function add(fields: Partial<Annotation> = {}, marks: NewAnnotation['flags'] = {}): Annotation {
  // Codes are taken out, so extracts added this way have none; a test that needs codes calls the
  // handler itself.
  const { code_ids: _codes, ...annotation } = makeAnnotation({ quote: 'low tide', ...fields })
  // The segment comes before the spread, so a test can override it, as with segment_id: '' below.
  const input = { segment_id: 'turn-1', ...annotation, flags: marks }
  return annotationsRequests.add(request, project, input) as Annotation
}
const update = (id: string, patch: AnnotationPatch) =>
  annotationsRequests.update(request, project, id, patch) as Annotation

test('a new extract is complete, and leads to its turn', () => {
  const added = add({ quote: ' low tide ', transcript_title: 'Ann' }, { strong_quote: true })
  expect(list()).toEqual([added])
  expect(added).toMatchObject({ quote: 'low tide', segment_id: 'turn-1', code_ids: [] })
  // One mark was given, yet all eight must be stored, the other seven as false.
  expect(Object.values(added.flags).filter(Boolean)).toHaveLength(1)
  expect(Object.values(added.flags)).toHaveLength(8)
  expect(readFileSync(auditTrailPath(project), 'utf8')).toMatch(/: extract added \(L1, Ann\)\n$/)
  expect(() => add({ quote: ' ' })).toThrow('The extract text is empty.')
})

test('an extract is listed complete when its record has neither codes nor marks', () => {
  // Written straight to the file, because adding through the handler would fill in the codes and
  // marks.
  writeJson(annotationsPath(project), [{ ...makeAnnotation(), code_ids: null, flags: undefined }])
  expect(list()).toEqual([makeAnnotation()])
})

test('a new extract that only knows its line learns its turn', () => {
  addInterview(project, 'Ann', makeDocument({ text: 'High tide.' }, { text: 'Then low tide.' }))
  const place = { line_number: 2, segment_id: '' }
  expect(add({ transcript_id: 'Ann', ...place }).segment_id).toBe('turn-2')
  expect(add({ transcript_id: 'gone', ...place }).segment_id).toBe('')
})

test('an extract of an interview that was never recorded has no time', () => {
  addInterview(project, 'Ann', makeDocument({}), { audio_file_id: addRecording(project, 'one').id })
  addInterview(project, 'Zoe', makeDocument({}))
  const timeOf = (transcript_id: string, timestamp: string) =>
    add({ transcript_id, timestamp }).timestamp
  // Both ask for 00:00, which is a real time in Ann's recording but says nothing for Zoe, whose
  // interview has none.
  expect([timeOf('Ann', '00:00'), timeOf('Zoe', '00:00')]).toEqual(['00:00', ''])
  // Its recording was taken out.
  expect(timeOf('Zoe', '00:31')).toBe('00:31')
})

test('a patch changes what it names and nothing else', () => {
  const { id } = add({ memo: 'Compare.' }, { strong_quote: true })
  // Fields that are present but undefined must count as left out, both at the top level and among
  // the marks.
  update(id, { memo: undefined, flags: { needs_checking: true, strong_quote: undefined } })
  expect(list()[0]).toMatchObject({
    id,
    memo: 'Compare.',
    flags: { strong_quote: true, needs_checking: true, favorite: false },
  })
})

/**
 * Several rows carry two fields that could each give a label, to fix which one wins: a theme link
 * goes before a linguistic note, and a theme before the quote bank.
 */
const added: [Partial<Annotation>, label: string][] = [
  [{ note_kind: 'experiential', pet: ' Loss ' }, 'Add experiential statement to “Loss”'],
  [{ note_kind: 'experiential' }, 'Add experiential statement'],
  [{ note_kind: 'linguistic', note_text: 'Slow.', pet: 'Loss' }, 'Link extract to “Loss”'],
  [{ note_kind: 'exploratory', note_text: 'Slow.', memo: 'x' }, 'Add descriptive note'],
  [{ note_kind: 'conceptual', note_text: ' ' }, 'Add extract'],
  [{ theme: 'Loss', in_quote_bank: true }, 'Add extract'],
  [{ in_quote_bank: true }, 'Save quotation'],
]
for (const [fields, expected] of added) {
  test(`adding ${JSON.stringify(fields)} reads “${expected}”`, () => {
    add(fields)
    expect(label()).toBe(expected)
  })
}

test('a passage that is only marked reads so', () => {
  add({ in_quote_bank: true }, { favorite: true })
  expect(label()).toBe('Mark passage')
})

/**
 * Clears a note while the extract stays. On a record of kind 'none' it is no removal, as the third
 * row below shows.
 */
const cleared = { note_kind: 'none', note_text: '' } as const
/**
 * The stored kind, the patch and the label. The fifth row falls back to the label by field, since
 * 'experiential' isn't among the kinds that “Change note to” covers.
 */
const changed: [Annotation['note_kind'], AnnotationPatch, label: string][] = [
  ['experiential', cleared, 'Remove statement'],
  ['voice', cleared, 'Remove note'],
  ['none', cleared, 'Edit statement / note'],
  ['linguistic', { note_kind: 'conceptual' }, 'Change note to conceptual'],
  ['linguistic', { note_kind: 'experiential', note_text: 'x' }, 'Edit statement / note'],
  ['experiential', { note_text: 'x', pet: '' }, 'Edit statement'],
  ['conceptual', { note_text: 'x' }, 'Edit note'],
  ['voice', { note_text: 'x' }, 'Edit statement / note'],
  ['none', { pet: '', get: 'Belonging' }, 'Unlink extract from theme'],
  ['none', { get: 'Belonging' }, 'Link extract to “Belonging”'],
  ['none', { get: '' }, 'Unlink extract from group theme'],
  ['none', { in_quote_bank: false, flags: {} }, 'Remove from quote bank'],
  ['none', { flags: { favorite: true }, color: '' }, 'Change marks'],
  ['none', { color: '', code_ids: [] }, 'Change colour tag'],
  ['none', { code_ids: [] }, 'Change codes'],
  ['none', { memo: 'x' }, 'Edit extract'],
]
for (const [kind, patch, expected] of changed) {
  test(`changing ${JSON.stringify(patch)} of kind ${kind} reads “${expected}”`, () => {
    const { id } = add({ note_kind: kind, note_text: 'Slow.' })
    update(id, patch)
    expect(label()).toBe(expected)
  })
}

test('an extract goes under its own name', () => {
  for (const kind of ['experiential', 'voice', 'none'] as const) {
    annotationsRequests.remove(request, project, add({ note_kind: kind }).id)
  }
  // Removing an unknown id passes without an error, yet still makes a step, which accounts for one
  // of the two “Delete extract” labels.
  annotationsRequests.remove(request, project, 'unknown')
  const labels = listHistory(project).entries.map((entry) => entry.label)
  // Steps are listed newest first, so the labels run opposite to the removals above.
  expect(labels.filter((name) => !name.startsWith('Add'))).toEqual([
    'Delete extract',
    'Delete extract',
    'Remove note',
    'Remove statement',
  ])
  expect(list()).toEqual([])
})

test('a changed quotation is stored where its words stand, or not at all', () => {
  addInterview(
    project,
    'interview',
    makeDocument({ text: 'At low tide.' }, { text: 'At high tide.' }),
  )
  const { id } = add()
  // The given position, line and speaker are wrong on purpose and must be worked out from the
  // source. In “At high tide.” the words start after three characters and are nine long, giving 3
  // to 12 with the end exclusive.
  const moved = update(id, { quote: 'high tide', quote_start: 0, line_number: 7, speaker: 'Zoe' })
  expect(moved).toMatchObject({
    segment_id: 'turn-2',
    line_number: 2,
    quote_start: 3,
    quote_end: 12,
    speaker: 'Participant',
  })
  // Counted before the refused changes, to show that none of them leaves an undo step.
  const steps = listHistory(project).entries.length
  expect(() => update(id, { quote: 'no tide' })).toThrow('no longer matches the source')
  expect(() => update('unknown', { quote: 'tide' })).toThrow(
    'The source quotation is no longer available.',
  )
  expect(listHistory(project).entries).toHaveLength(steps)
  // Without a quote in the patch the source isn't consulted, so the error is the one for a missing
  // record.
  expect(() => update('unknown', { memo: '' })).toThrow('Annotation not found.')
})

test('extracts are counted by interview, whatever their kind', () => {
  expect(annotationsRequests.countsByTranscript(request, project)).toEqual({})
  // The kind is what gets these counted, as the helper gives them no codes. The extract added
  // after them has neither a code nor a note and is left out, so 'two' stays at 1.
  for (const transcript_id of ['one', 'two', 'one']) add({ transcript_id, note_kind: 'voice' })
  // As if its last code had been taken off.
  add({ transcript_id: 'two' })
  expect(annotationsRequests.countsByTranscript(request, project)).toEqual({ one: 2, two: 1 })
})

test('a damaged file is never written over', () => {
  writeJson(annotationsPath(project), [])
  writeFileSync(annotationsPath(project), '{')
  const refusal = `Could not read ${annotationsPath(project)}: the file exists but is not valid JSON.`
  // Adding and updating read the list before they write, so they stop at the same error as listing
  // and the damaged text survives.
  for (const change of [list, add, () => update('x', {})]) expect(change).toThrow(refusal)
  expect(readFileSync(annotationsPath(project), 'utf8')).toBe('{')
})

test('a study that is gone stays gone', () => {
  // No project has this id. The following test is unaffected, as beforeEach makes a new project.
  project = 'gone'
  expect(add).toThrow('Project not found.')
  expect(existsSync(projectDir('gone'))).toBe(false)
})

test('a code or theme that is made for an extract is taken back with it, an older one stays', () => {
  // Only the date is faked, and it stands still, so a code and the extract made for it fall at the
  // same moment.
  vi.useFakeTimers({ toFake: ['Date'] })
  const code = codebookRequests.add(request, project, { name: 'Sea' }) as Code
  // Calls for the handler itself, since add() would drop the code.
  const input = { segment_id: 'turn-1', ...makeAnnotation({ quote: 'low', code_ids: [code.id] }) }
  annotationsRequests.add(request, project, input)
  themesRequests.add(request, project, { name: 'Tide' })
  add({ theme: 'Tide' })
  ipaRequests.addPet(request, project, { name: 'Waiting', transcript_id: '' })
  add({ pet: 'Waiting' })
  // Ten seconds later the same code is no longer new, so this extract gets a step of its own.
  vi.setSystemTime(Date.now() + 10_000)
  annotationsRequests.add(request, project, input)
  // Seven changes make four steps: each new code or theme takes in the extract that follows it and
  // keeps its own label, and the last extract stands alone.
  expect(listHistory(project).entries.map((step) => step.label)).toEqual([
    'Add extract',
    'Create personal theme “Waiting”',
    'Add theme “Tide”',
    'Add code “Sea”',
  ])
  // The first undo takes back just the last extract. Each of the next three takes an extract
  // together with the theme or code made for it, so no code is left at the end.
  for (const left of [3, 2, 1, 0]) {
    undo(project)
    expect(list()).toHaveLength(left)
  }
  expect(listCodes(project)).toEqual([])
  vi.useRealTimers()
})
