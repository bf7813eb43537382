/*
 * Runs the workspace requests against real files in a temporary data folder, with one project of
 * two interviews, Ann and Zoe, set up before each test. The tests call a request and then compare
 * what it left behind: arrangements, extracts, themes, undo steps and audit lines. Two statements
 * run through them: "noted" is an extract already, while KEPT exists just as a note on its turn
 * until a theme takes it in. Refused changes are checked for leaving no trace as well as for their
 * message.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { CaseArrangement, StatementMove } from '../../../shared/ipa/caseArrangements'
import { addInterview } from '../../../testing/addInterview'
import { auditedLines } from '../../../testing/auditedLines'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { arrangementsPath } from '../../store/analysisFolder'
import { auditLog } from '../../store/auditTrail'
import { listHistory, undo } from '../../store/history'
import { readIfThere } from '../../store/jsonFiles'
import { createProject } from '../../store/projects'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { listAnnotations, writeAnnotations } from '../coding/annotations'
import { addGet, addPet, listIpa, updateGet } from './ipaThemes'
import { ipaWorkspaceRequests as requests } from './ipaWorkspaceRequests'

temporaryDataFolder()

/**
 * The handlers drop this argument, so an empty object will do.
 */
const request = {} as RequestContext

/** One statement is an extract, the other is kept in its turn. */
const KEPT = 'segment:turn-2'
/**
 * This extract names no theme, so its link reads as an empty string wherever a test states what it
 * expects.
 */
const statement = makeAnnotation({
  id: 'noted',
  transcript_id: 'Ann',
  segment_id: 'turn-1',
  quote: 'low tide',
  note_kind: 'experiential',
  note_text: 'Waits for the water.',
})
/**
 * The second turn carries its statement itself and has no extract, which is why its key is built
 * from the turn id.
 */
const words = makeDocument(
  { text: 'At low tide.' },
  { text: 'Then it came.', experiential_statement: 'Is found again.' },
)

/**
 * Set-up writes made through this value add no undo step, so the history lists what the requests
 * did and nothing else.
 */
let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'ipa' }).id)
  for (const interview of ['Ann', 'Zoe']) addInterview(project, interview, words)
  writeAnnotations(project, [statement])
  // Gives the audit trail a known first line, which audited() cuts off again.
  auditLog(project, 'started')
})

/**
 * The given fields replace whole top-level values: passing groups drops the "Water" group instead
 * of merging with it. To change one field of that group, use group() below.
 */
const arrangement = (fields: object = {}) => ({
  id: 'first',
  transcript_id: 'Ann',
  name: 'First try',
  groups: [{ id: 'water', name: 'Water', statement_keys: ['noted', KEPT] }],
  set_aside: [],
  reasons: {},
  ...fields,
})
const save = (fields?: object) =>
  requests.save(request, project, arrangement(fields)) as CaseArrangement
const list = () => requests.list(request, project, 'Ann') as CaseArrangement[]
/**
 * Newest step first.
 */
const labels = () => listHistory(project).entries.map(({ label }) => label)
/**
 * One entry per extract in stored order, with an empty string for an extract in no theme.
 */
const pets = () => listAnnotations(project).map(({ pet }) => pet)
const audited = () => auditedLines(project).slice(1)

test('an arrangement keeps its place and its interview', () => {
  // Only Date is faked, so the clock stands still until the test moves it by 9 seconds.
  vi.useFakeTimers({ toFake: ['Date'] })
  // Registered at once, so the real clock comes back even when an expectation below fails.
  onTestFinished(() => void vi.useRealTimers())
  save()
  vi.setSystemTime(Date.now() + 9000)
  save({ id: 'second', name: '' })
  // Saving an id a second time replaces that arrangement where it stands, ahead of "second", and a
  // field the app does not know is stored with it.
  save({ set_aside: ['other'], colour: 'kept' })
  expect(list()).toMatchObject([{ id: 'first', colour: 'kept' }, { id: 'second' }])
  expect(() => save({ transcript_id: 'Zoe' })).toThrow('An arrangement belongs to one interview.')
  expect(() => save({ transcript_id: undefined })).toThrow(
    'This interview is no longer in the project.',
  )
  // Removing an unknown id is accepted quietly and adds no undo step.
  requests.remove(request, project, 'unknown')
  requests.remove(request, project, 'second')
  expect(list()).toHaveLength(1)
  const first = 'Arrange statements: First try'
  const untitled = 'Arrange statements: Untitled arrangement'
  // Five accepted calls give four steps, because the removal of the unknown id left none. The
  // nameless arrangement is listed as untitled.
  expect(labels()).toEqual(['Remove saved arrangement', first, untitled, first])
})

test('undo takes back the sorting of one interview, however soon another of the same name followed', () => {
  const other = { id: 'other', transcript_id: 'Zoe', groups: [] }
  save()
  save(other)
  // This second save for Zoe joins the step of the first one, so a single undo leaves Zoe with no
  // arrangement at all. Ann's save has the same label and came just before, yet it keeps a step of
  // its own.
  save({ ...other, set_aside: ['noted'] })
  undo(project)
  expect(list()).toMatchObject([{ id: 'first' }])
  expect(requests.list(request, project, 'Zoe')).toEqual([])
})

/**
 * The y of 1e6 lies on the edge of what is accepted: a later test saves it, while an x of
 * -1000000.5 is refused here.
 */
const place = (fields: object) => ({
  canvas: { version: 1, statements: { noted: { x: 0, y: 1e6, ...fields } } },
})
const group = (fields: object) => ({ groups: [{ ...arrangement().groups[0], ...fields }] })
const noCanvas = 'The canvas could not be saved. Its positions or appearance settings are invalid.'
/**
 * Each entry spoils one thing in an arrangement that could otherwise be saved. Setting "noted"
 * aside fails because the "Water" group holds it already. A canvas of null is refused although
 * leaving it out is fine. The "__proto__" key has to come from JSON.parse, which makes it an
 * ordinary property; in an object literal it would set the prototype and the statements would look
 * empty.
 */
const refusals: [fields: object, sentence: string][] = [
  [{ reasons: [] }, 'This arrangement could not be saved. Please retry.'],
  [group({ id: 'aside' }), 'A group could not be saved.'],
  [group({ statement_keys: ['a', 'a'] }), 'A statement can only occupy one place'],
  [{ set_aside: ['noted'] }, 'A statement can only occupy one place in an arrangement.'],
  [{ reasons: { noted: 1 } }, 'A reflection could not be saved.'],
  [place({ x: -1000000.5 }), noCanvas],
  [place({ x: '1' }), noCanvas],
  [place({ tone: 'red' }), noCanvas],
  [{ canvas: { version: 2, statements: {} } }, noCanvas],
  [{ canvas: null }, noCanvas],
  [{ canvas: { version: 1, statements: JSON.parse('{"__proto__":{"x":0,"y":0}}') } }, noCanvas],
]
for (const [fields, sentence] of refusals) {
  test(`an arrangement with ${JSON.stringify(fields)} is refused`, () => {
    // A string given to toThrow needs to be just a part of the message, so some sentences in the
    // table are shortened.
    expect(() => save(fields)).toThrow(sentence)
    // Null means that the file was never created, so the refusal came before any writing.
    expect([labels(), readIfThere(arrangementsPath(project))]).toEqual([[], null])
  })
}

test('arrangements that can’t be read are kept as they are', () => {
  // Makes a valid file first and shows that "sand" is an accepted tone, unlike "red" above.
  save(place({ tone: 'sand', pinned: true }))
  // Broken JSON, valid JSON of the wrong shape, and an empty file: none of them may pass for a
  // project without arrangements, or the next save would overwrite the content.
  for (const text of ['{', '{}', '']) {
    writeFileSync(arrangementsPath(project), text)
    expect(save).toThrow('The saved arrangements could not be read.')
    expect(readFileSync(arrangementsPath(project), 'utf8')).toBe(text)
  }
})

/**
 * The last argument is what the page believes: for each statement key, the theme it is in. By
 * default neither statement has one.
 */
const makePet = (expected: object = { noted: '', [KEPT]: '' }) =>
  requests.makePet(request, project, 'first', 'water', expected as Record<string, string>)

test('a group becomes a personal theme, and one undo takes all of it back', () => {
  save()
  const pet = makePet()
  expect(pet).toMatchObject({ name: 'Water', transcript_id: 'Ann' })
  // New extracts are added at the end, so the one made from the turn is second. It quotes the
  // whole turn.
  const [, made] = listAnnotations(project)
  expect(pets()).toEqual(['Water', 'Water'])
  expect(made).toMatchObject({ segment_id: 'turn-2', quote: 'Then it came.', line_number: 2 })
  // The arrangement must follow the statement to its new key, or the group would still point to
  // the turn.
  expect(list()[0]?.groups[0]?.statement_keys).toEqual(['noted', made?.id])
  expect(audited()).toEqual([
    'PET created: "Water"',
    'extract added (L2, Ann)',
    'Exploratory group adopted as case theme: "Water" (2 statements).',
  ])
  undo(project)
  // The new extract, the theme and the audit lines all go back together. The empty theme list also
  // shows that no extract still names "Water", as listIpa would have stored it again.
  expect([pets(), listIpa(project).pets, audited()]).toEqual([[''], [], []])
})

test('a group joins the theme of its name, unless that is another interview’s', () => {
  save()
  const { id } = addPet(project, { name: 'water', transcript_id: 'Ann' })
  // Names match in any case, and the existing spelling wins: the group is "Water", but the
  // extracts are linked to "water".
  expect(makePet()).toMatchObject({ id, name: 'water' })
  expect(pets()).toEqual(['water', 'water'])
  save({
    id: 'other',
    transcript_id: 'Zoe',
    groups: [{ id: 'water', name: 'WATER', statement_keys: [KEPT] }],
  })
  const taken = 'That theme name is already used in another case. Choose a different name.'
  // "WATER" matches Ann's theme too, and a theme is not shared between interviews.
  expect(() => requests.makePet(request, project, 'other', 'water', { [KEPT]: '' })).toThrow(taken)
})

test('nothing is changed for a page that is out of date', () => {
  save()
  const refused = (expected: object) => expect(() => makePet(expected))
  // Leaving out a statement of the group counts as a mismatch, just like naming a wrong theme for
  // it.
  refused({ noted: '' }).toThrow('A theme link has changed.')
  refused({ noted: 'Loss', [KEPT]: '' }).toThrow('A theme link has changed.')
  // Saving accepts a key that no statement has; the check comes when the group is to become a
  // theme.
  save(group({ statement_keys: ['gone'] }))
  refused({}).toThrow('Some statements have changed or been removed.')
  // The expected links are wrong here as well, so this also shows that the name is checked before
  // them.
  save(group({ name: ' ' }))
  refused({}).toThrow('Give this group a name before making it a case theme.')
  save({ groups: [] })
  refused({}).toThrow('Choose a group containing statements.')
  // The four saves of the same arrangement share one undo step, and the refusals add nothing.
  expect([labels(), pets(), audited()]).toEqual([['Arrange statements: First try'], [''], []])
})

test('chosen statements build a new personal theme, and so do none', () => {
  // The parameters are loosely typed so that the test can send values a page should not send, such
  // as a number for the name.
  const create = (name: unknown, expected: unknown) =>
    requests.createPet(request, project, 'Ann', name as string, expected as Record<string, string>)
  // The keys of the expected links choose the statements, and the spaces around the name are
  // trimmed.
  create(' Water ', { noted: '' })
  create('Empty', {})
  expect([pets(), labels()]).toEqual([
    ['Water'],
    ['Create a personal theme', 'Build a personal theme from selected statements'],
  ])
  expect(audited().at(-1)).toBe(
    'PET built from selected experiential statements: "Empty" (0 statements).',
  )
  // These refusals cover a name that is not text, a list in place of a record, an unknown
  // statement, a link that the first call changed to "Water", and a name differing from a known
  // one just in case.
  expect(() => create(5, {})).toThrow('Give the new personal theme a name.')
  expect(() => create('x', [])).toThrow('Choose the statements for this personal theme again.')
  expect(() => create('x', { gone: '' })).toThrow('A statement has changed or been removed.')
  expect(() => create('x', { noted: '' })).toThrow('A theme link has changed.')
  expect(() => create('water', {})).toThrow('A personal theme named “water” already exists.')
  expect(labels()).toHaveLength(2)
})

const move = (...moves: StatementMove[]) =>
  requests.moveStatements(request, project, 'Ann', moves) as StatementMove[]

test('statements move between the themes of their interview', () => {
  addPet(project, { name: 'Water', transcript_id: 'Ann' })
  addPet(project, { name: 'Loss', transcript_id: 'Zoe' })
  save()
  const moved = move({ key: 'noted', from: '', to: 'Water' }, { key: KEPT, from: '', to: 'Water' })
  // The moved turn statement is answered under the id of its new extract, so the page can go on
  // with a key that exists.
  expect(moved).toEqual([
    { key: 'noted', from: '', to: 'Water' },
    { key: listAnnotations(project)[1]?.id, from: '', to: 'Water' },
  ])
  // The last three lines leave out the two themes created as set-up. For a new extract, its adding
  // is logged before its move.
  expect(audited().slice(-3)).toEqual([
    'Experiential statement moved from "Not yet in a theme" to "Water".',
    'extract added (L2, Ann)',
    'Experiential statement moved from "Not yet in a theme" to "Water".',
  ])
  // A move to the theme the statement is in already answers nothing and adds no undo step, so the
  // count stays at two: the save and the first move.
  expect(move({ key: 'noted', from: 'Water', to: 'Water' })).toEqual([])
  expect(labels()).toHaveLength(2)

  const refused = (...moves: StatementMove[]) => expect(() => move(...moves))
  refused().toThrow('Choose the statements to move.')
  // The old key went out of use when the turn statement became an extract.
  refused({ key: KEPT, from: '', to: '' }).toThrow('A statement is no longer available.')
  refused({ key: 'noted', from: '', to: '' }).toThrow('A theme link has changed.')
  refused({ key: 'noted', from: 'Water', to: 'Loss' }).toThrow(
    'Choose a theme from this interview.',
  )
})

test('a move that fails on the way leaves every file as it was', () => {
  addPet(project, { name: 'Water', transcript_id: 'Ann' })
  save()
  // The arrangements are damaged after the save. The move writes the extracts first and meets this
  // file only when it replaces the old key, so the failure comes halfway and the extracts have to
  // be put back.
  writeFileSync(arrangementsPath(project), '{')
  const before = audited()
  const moves = ['noted', KEPT].map((key) => ({ key, from: '', to: 'Water' }))
  expect(() => move(...moves)).toThrow('The saved arrangements could not be read.')
  expect([pets(), audited()]).toEqual([[''], before])
  expect(readFileSync(arrangementsPath(project), 'utf8')).toBe('{')
  // The step is still listed in the history after the failed move, though its changes were taken
  // back.
  expect(labels()[0]).toBe('Move experiential statements between case themes')
})

test('personal themes are grouped under a new or a known group', () => {
  const ids = ['Water', 'Loss'].map((name) => addPet(project, { name }).id)
  const [water = '', loss = ''] = ids
  // The expected links are keyed by theme id here and hold the name of the group that each theme
  // is in.
  const groupPets = (petIds: string[], target: object, expected: object) =>
    requests.groupPets(request, project, petIds, target as { name: string }, expected as never)
  const get = groupPets([water], { name: ' Change ' }, { [water]: '' })
  expect(get).toMatchObject({ name: 'Change' })
  const refused = (...args: Parameters<typeof groupPets>) => expect(() => groupPets(...args))
  // The same theme twice is refused, as are a removed theme and a link that the first call changed
  // from none to "Change". An existing group is joined by its id, so giving its name, in any case,
  // counts as an attempt to create it again.
  refused([water, water], {}, {}).toThrow('Select the case themes to group.')
  refused(['gone'], {}, {}).toThrow('A selected case theme was removed. Review the selection.')
  refused([water], {}, { [water]: '' }).toThrow('A group link has changed.')
  refused([loss], { name: 'change' }, { [loss]: '' }).toThrow('That group theme exists.')
  refused([loss], { name: ' ' }, { [loss]: '' }).toThrow('Name the group theme first.')
  refused([loss], { id: 'gone' }, { [loss]: '' }).toThrow('That group theme was removed.')
  expect(labels()).toEqual(['Group selected case themes'])
  expect(listIpa(project).pets.map((pet) => pet.get)).toEqual(['Change', ''])
})

test('a personal theme stands in one subtheme of its group, or in none', () => {
  const { id } = addPet(project, { name: 'Water' })
  const subthemes = ['one', 'two'].map((name) => ({
    id: name,
    name,
    divergent: false,
    pet_names: [],
  }))
  const get = addGet(project, { name: 'Change' })
  updateGet(project, get.id, { subthemes })
  // The expected value is the name of the current group. A getId of null takes the theme out of
  // its group, while leaving getId out is refused.
  const movePet = (expected: string, target: unknown) =>
    requests.movePet(request, project, id, expected, target as never)
  const places = () => listIpa(project).gets[0]?.subthemes?.map((one) => one.pet_names)

  movePet('', { getId: get.id, subthemeId: 'one' })
  // Moving within the group takes the theme out of "one" before it stands in "two", so it is never
  // listed twice.
  movePet('Change', { getId: get.id, subthemeId: 'two' })
  expect(places()).toEqual([[], ['Water']])
  expect(() => movePet('', { getId: null })).toThrow('This group link has changed.')
  expect(() => movePet('Change', {})).toThrow('Choose a group theme.')
  expect(() => movePet('Change', { getId: null, subthemeId: 'one' })).toThrow(
    'That subtheme was removed. Choose another.',
  )
  expect(movePet('Change', { getId: null })).toMatchObject({ get: '' })
  // Leaving the group also clears the subtheme; the subthemes themselves stay.
  expect(places()).toEqual([[], []])
  expect(audited().at(-1)).toBe('Case theme "Water" removed from its GET.')
})
