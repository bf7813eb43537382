/*
 * Runs the reflexive requests, and the codebook requests that merge and split codes, against real
 * project files in a temporary folder. Before each test a new study gets one interview, two codes
 * and three passages, and the shared variables point to them. The helpers read the workspace,
 * change some fields and save it under the revision just read, so a test that wants a conflict
 * passes an older state itself. Later tests also check the stored files and the undo history,
 * because codes, passages and themes have to change together or not at all.
 */
import { mkdirSync } from 'node:fs'
import { beforeEach, expect, test } from 'vitest'
import type { Code } from '../../../shared/coding/codes'
import type { ReflexiveState, ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import type { FamiliarisationNote } from '../../../shared/studio/methodWorkspace'
import {
  ANNOTATIONS_FILE,
  AUDIT_TRAIL_FILE,
  CODEBOOK_FILE,
  REFLEXIVE_FILE,
} from '../../../shared/study/analysisFileNames'
import { addInterview } from '../../../testing/addInterview'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { reflexivePath } from '../../../testing/workspacePaths'
import type { RequestContext } from '../../requests/handlers'
import { nextChanges, undo } from '../../store/history'
import { readIfThere } from '../../store/jsonFiles'
import { readProjectFile } from '../../store/projectFiles'
import { createProject } from '../../store/projects'
import { saveTranscript } from '../../store/transcriptDocuments'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { listAnnotations, removeAnnotation, writeAnnotations } from '../coding/annotations'
import { addCode, listCodes, removeCode } from '../coding/codes'
import { addTheme, listThemes, updateTheme } from '../coding/themes'
import { codebookRequests } from '../records/codebookRequests'
import { reflexiveRequests as requests } from './reflexiveRequests'

temporaryDataFolder()

/**
 * Reading, saving and coding take no notice of their request, so an empty one is enough.
 */
const request = {} as RequestContext

let project: ChangingStudy
let sea: Code
let tide: Code
// The two theme links differ only in their capital letter. Themes are matched by exact name, so
// "Belonging" gets Sea and not Tide. All three passages carry Sea.
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'reflexive_ta' }).id)
  addInterview(project, 'Ann', makeDocument({ text: 'At low tide.' }))
  sea = addCode(project, { name: 'Sea', linked_theme: 'Belonging' })
  tide = addCode(project, { name: 'Tide', linked_theme: 'belonging' })
  writeAnnotations(
    project,
    ['first', 'second', 'third'].map((id) =>
      makeAnnotation({ id, transcript_id: 'Ann', quote: 'tide', code_ids: [sea.id] }),
    ),
  )
})

const read = () => requests.read(request, project) as ReflexiveState
/**
 * By default the state is read afresh, so its revision is the current one. Passing an earlier
 * state sends that state's revision along.
 */
const save = (fields: Partial<ReflexiveState>, state = read()) =>
  requests.save(request, project, state.revision, { ...state, ...fields }, 'Edit') as ReflexiveState
/**
 * The one theme given replaces the whole list. Calls that name no id write to the same theme
 * again, which lets a later save find what it had before.
 */
const saveTheme = (fields: Partial<ReflexiveTheme>) =>
  save({ themes: [makeReflexiveTheme(fields)] }).themes[0]
/**
 * In "At low tide." the words "low tide" start at 3 and end before 11: the end is exclusive.
 */
const saveNote = (key: string, fields: Partial<FamiliarisationNote>) => {
  const note = { id: 'note', text: '', segmentId: 'turn-1', quote: 'low tide', start: 3, end: 11 }
  return save({ familiarisation: { [key]: { text: '', observations: [{ ...note, ...fields }] } } })
}

test('until its first save, a study shows its simple list of themes', () => {
  const belonging = addTheme(project, { name: 'Belonging', description: 'At home.', memo: 'Why?' })
  writeAnnotations(project, [makeAnnotation({ id: 'first', theme: 'Belonging' })])
  const before = read()
  expect(before).toEqual({
    version: 1,
    revision: expect.stringMatching(/^legacy:[\da-f]{64}$/),
    introduction: '',
    layout: { spacing: 40, positions: {} },
    themes: [
      makeReflexiveTheme({
        id: belonging.id,
        name: 'Belonging',
        concept: 'At home.',
        memo: 'Why?',
        codeIds: [sea.id],
        evidenceIds: ['first'],
      }),
    ],
  })
  // Reading derives the same state and revision again and writes no file. Only a save creates it.
  expect(read()).toEqual(before)
  expect(readIfThere(reflexivePath(project))).toBeNull()

  // The description is part of what the revision is hashed from, so a draft begun before this edit
  // no longer matches.
  updateTheme(project, belonging.id, { description: 'At sea.' })
  expect(() => save({}, before)).toThrow('This study was changed elsewhere.')
  const themes = listThemes(project)
  const saved = save({})
  // From here on the workspace file is what is read. The save leaves the simple list itself as it
  // was.
  expect([read(), listThemes(project)]).toEqual([saved, themes])
})

test('a save keeps what a theme had, and refuses to add what is gone', () => {
  const gone = 'A selected code or quotation is no longer available.'
  const linkedEvidenceIds = ['second', 'second']
  const theme = { codeIds: [sea.id, tide.id, sea.id], evidenceIds: ['first', 'first'] }
  // Repeated codes and evidence are reduced to one each, in the order of their first appearance.
  // Linked evidence comes back with its repetition.
  expect(saveTheme({ ...theme, linkedEvidenceIds })).toMatchObject({
    codeIds: [sea.id, tide.id],
    evidenceIds: ['first'],
    linkedEvidenceIds,
  })
  removeCode(project, tide.id)
  removeAnnotation(project, 'second')
  // The passage "second" is gone, and the theme had it only as linked evidence. Both lists count
  // as what a theme had, so it may now stand among the evidence.
  expect(saveTheme({ ...theme, evidenceIds: ['second'] })?.evidenceIds).toEqual(['second'])
  // A theme with a new id has no earlier version to keep anything from, so each of its codes and
  // passages must still exist.
  expect(() => saveTheme({ id: 'other', codeIds: [tide.id] })).toThrow(gone)
  expect(() => saveTheme({ id: 'other', evidenceIds: ['second'] })).toThrow(gone)
})

test('what is written has its fields in their order, and no others', () => {
  const unknown = { unknown: true }
  const archivedCodeIds = ['gone', 'gone']
  const themes = [{ ...makeReflexiveTheme(), ...unknown }]
  // Archived codes are not compared with the codebook, so "gone" is stored, though only once. The
  // unknown field is dropped from the state but kept inside the theme.
  save({ archivedCodeIds, themes, ...unknown })
  const written = JSON.parse(readProjectFile(project, REFLEXIVE_FILE) ?? '')
  expect(Object.keys(written)).toEqual([
    'version',
    'revision',
    'introduction',
    'themes',
    'layout',
    'archivedCodeIds',
  ])
  expect(written).toMatchObject({ archivedCodeIds: ['gone'], themes: [unknown] })
})

test('a source note stands on the words that it names, as far as it is new', () => {
  const changed = 'That passage changed. Select it again before attaching a note.'
  expect(() => saveNote('Zoe', {})).toThrow('That source is no longer in this study.')
  // A journal may exist under this key, but it is no interview, so there are no words for a note
  // to stand on.
  expect(() => saveNote('dataset', {})).toThrow('Attach a source note to an available interview.')
  expect(() => saveNote('Ann', { segmentId: 'turn-2' })).toThrow(changed)
  // The text has 12 characters. Cutting it from 7 to 99 would still give "tide.", so comparing the
  // words alone would let this wrong end through.
  expect(() => saveNote('Ann', { quote: 'tide.', start: 7, end: 99 })).toThrow(changed)
  saveNote('Ann', {})
  // Positions 3 to 11 now read "high tid". The stored note keeps its old quotation and can still
  // be edited, as its place and words are those it had.
  saveTranscript(project, 'Ann', makeDocument({ text: 'At high tide.' }))
  saveNote('Ann', { text: 'Still here.' })
  // These words were right in the old text, but the note has moved, so it counts as new and is
  // held against the present one.
  expect(() => saveNote('Ann', { start: 2, quote: ' low tide' })).toThrow(changed)
})

const merge = (from: string, into: string) => codebookRequests.merge(request, project, from, into)
/**
 * The passages are typed as unknown so that tests can send what the types forbid, such as a bare
 * string.
 */
const split = (name: string, passageIds: unknown) =>
  codebookRequests.split(request, project, sea.id, name, passageIds as string[]) as Code
const coding = () => listAnnotations(project).map(({ code_ids }) => code_ids)

test('merged codes take their themes, their place on the map and one undo step along', () => {
  const other = addCode(project, { name: 'Other' })
  const place = { x: 1, y: 1 }
  // Both codes appear in each place that a merge must tidy: the theme, the map and the archive.
  const before = save({
    themes: [makeReflexiveTheme({ codeIds: [sea.id, other.id, tide.id], evidenceIds: ['first'] })],
    layout: { spacing: 50, positions: { [`code:${sea.id}`]: place, [`code:${tide.id}`]: place } },
    archivedCodeIds: [sea.id, tide.id],
  })
  for (const [from, into] of [
    [sea.id, sea.id],
    [sea.id, 'gone'],
  ] as const) {
    expect(() => merge(from, into)).toThrow('Choose two different existing codes.')
  }
  // A refused merge leaves no undo step of its own: the last one is still that of the save.
  expect(nextChanges(project).undo).toBe('Edit')
  merge(sea.id, tide.id)
  const after = read()
  // Sea becomes Tide where it stood, and the second Tide falls away: [sea, other, tide] turns into
  // [tide, other].
  expect(after).toEqual({
    ...before,
    revision: after.revision,
    themes: [{ ...before.themes[0], codeIds: [tide.id, other.id] }],
    layout: { spacing: 50, positions: { [`code:${tide.id}`]: place } },
    archivedCodeIds: [tide.id],
  })
  expect(() => save({}, before)).toThrow('This study was changed elsewhere.')
  expect(coding()).toEqual([[tide.id], [tide.id], [tide.id]])
  expect(undo(project)?.label).toBe('Merge codes and theme links')
  expect([read(), listCodes(project)]).toEqual([before, [sea, tide, other]])
})

test('a code is split by its passages, and its themes get both parts', () => {
  const theme = addTheme(project, { name: 'Belonging' })
  const someButNotAll = 'Choose some passages for the new code and leave at least one'
  // In turn: none, all, an unknown passage, a string instead of a list, and a list with a number
  // in it.
  for (const passages of [[], ['first', 'second', 'third'], ['other'], 'first', ['first', 1]]) {
    expect(() => split('Shore', passages)).toThrow(someButNotAll)
  }
  // Names are compared without outer blanks or case, so "TIDE " is taken by Tide.
  for (const name of [' ', 'TIDE ']) {
    expect(() => split(name, ['first'])).toThrow('Give the new code a different, unused name.')
  }
  const shore = split(' Shore ', ['third', 'first', 'third'])
  expect(shore).toMatchObject({ name: 'Shore', color: sea.color, linked_theme: '' })
  // The repeated "third" counts once. The first and third passages move to the new code and the
  // second keeps Sea.
  expect(coding()).toEqual([[shore.id], [sea.id], [shore.id]])
  // The new code has no linked theme of its own, so this link comes from the workspace that the
  // split wrote.
  expect(read().themes).toMatchObject([{ id: theme.id, codeIds: [sea.id, shore.id] }])
  expect(undo(project)?.label).toBe('Split code and preserve theme links')
  // Undo also takes back the workspace file that the split created, so the state is derived from
  // the simple list again.
  expect(read().revision).toMatch(/^legacy:/)
})

test('codes stay as they were when their workspace cannot be written', () => {
  const files = () =>
    [CODEBOOK_FILE, ANNOTATIONS_FILE, AUDIT_TRAIL_FILE].map((file) =>
      readProjectFile(project, file),
    )
  const before = files()
  // A folder stands where the temporary file would be written, so writing the workspace fails. The
  // codebook, the passages and the audit trail must then read exactly as before.
  mkdirSync(`${reflexivePath(project)}.tmp`)
  expect(() => split('Shore', ['first'])).toThrow('EISDIR')
  expect(() => merge(sea.id, tide.id)).toThrow('EISDIR')
  expect(files()).toEqual(before)
})

test('a study of another method has no themes to read, code or split for', () => {
  project = withoutUndo(createProject({ title: 'Rocks', method_type: 'framework' }).id)
  const refusal = 'This workspace belongs to a reflexive thematic analysis study.'
  expect(read).toThrow(refusal)
  // The input is empty because the method of the study is checked before anything looks at it.
  expect(() => requests.code(request, project, {} as never)).toThrow(refusal)
  expect(() => split('Shore', ['first'])).toThrow(refusal)
})
