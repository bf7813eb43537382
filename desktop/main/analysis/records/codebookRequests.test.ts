/*
 * Runs the codebook and theme requests against a real data folder, with a new general study for
 * each test. Codes and themes are changed through the requests, while extracts are written
 * straight to the store. Results are then read back from the lists, the undo history and the audit
 * lines, so that a change has to agree in all of these places.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, test } from 'vitest'
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code, CodePatch, LegacyTheme, NewCode } from '../../../shared/coding/codes'
import { CODEBOOK_FILE } from '../../../shared/study/analysisFileNames'
import { auditedLines } from '../../../testing/auditedLines'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { codebookPath } from '../../store/analysisFolder'
import { change } from '../../store/change'
import { nextChanges, undo } from '../../store/history'
import { createProject } from '../../store/projects'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { listAnnotations, writeAnnotations } from '../coding/annotations'
import { listCodes } from '../coding/codes'
import { codebookRequests } from './codebookRequests'
import { themesRequests } from './themesRequests'

temporaryDataFolder()

const request = {} as RequestContext

let project: ChangingStudy
beforeEach(() => {
  // Stands for the study's id in the requests and also lets the extracts be written outside any
  // undo step.
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'general' }).id)
})

const add = (name: string, fields: Partial<NewCode> = {}) =>
  codebookRequests.add(request, project, { name, ...fields }) as Code
const update = (code: Code, patch: CodePatch) =>
  codebookRequests.update(request, project, code.id, patch) as Code
const remove = (code: Pick<Code, 'id'>) => codebookRequests.remove(request, project, code.id)
/**
 * Only the id of the target is asked for, so that a test can name a code that doesn't exist.
 */
const merge = (from: Code, into: Pick<Code, 'id'>) =>
  codebookRequests.merge(request, project, from.id, into.id)
const extracts = (...fields: Partial<Annotation>[]) =>
  writeAnnotations(project, fields.map(makeAnnotation))
const label = () => nextChanges(project).undo
const audited = () => auditedLines(project)

test('codes take their colours in turn, and each has a name of its own', () => {
  const codes = ['One', 'Two', 'Three', 'Four', 'Five', 'Six'].map((name) => add(name))
  remove(codes[0] as Code)
  // The spaces around the name are gone from the label below, so names are trimmed before they are
  // stored and shown.
  expect(add(' Belonging ').color).toBe('#8c6d4a')
  expect(label()).toBe('Add code “Belonging”')
  expect(add('Seven').color).toBe('#5f7457')
  // Names are compared without regard to case: "belonging" collides with "Belonging".
  expect(() => add('belonging')).toThrow('A code named "belonging" already exists.')
  expect(() => add(' ')).toThrow('The code needs a name.')
  expect(label()).toBe('Add code')
})

test('a code remembers what it was called', () => {
  const code = add('Alpha', { short_definition: ' First. ' })
  // A field that is undefined in the patch keeps its stored value, here the trimmed "First.".
  update(code, { name: 'Beta', short_definition: undefined })
  const back = update(code, { name: 'Alpha' })
  // The present name stays among the earlier ones when a code gets it back.
  expect(back).toMatchObject({ previous_names: ['Alpha', 'Beta'], short_definition: 'First.' })
  // A blank name is passed over, yet the rest of the patch still counts.
  expect(update(code, { name: ' ', memo: 'x' })).toMatchObject({ name: 'Alpha', memo: 'x' })
  expect(label()).toBe('Rename code')
  expect(audited()).toEqual([
    'code created: "Alpha"',
    'code renamed: "Alpha" → "Beta"',
    'code renamed: "Beta" → "Alpha"',
  ])
  // Far more names than are kept: the list stops at 30.
  for (let name = 0; name < 40; name++) update(code, { name: `Name ${name}` })
  expect(listCodes(project)[0]?.previous_names).toHaveLength(30)
})

test('undo takes back the change of one code, however full the history is', () => {
  const [sea, tide] = [add('Sea'), add('Tide')]
  update(sea, { name: 'Seas' })
  update(tide, { name: 'Tides' })
  // These steps change nothing themselves. They only pile up on top of the two renames, which sit
  // in the same codebook file.
  for (let step = 1; step <= 77; step++) change(project, 'Later', [CODEBOOK_FILE], () => {})
  while (label() === 'Later') undo(project)
  // Takes back the latest rename only: "Tides" is "Tide" again, and "Seas" stays although it
  // shares the file.
  undo(project)
  expect(listCodes(project).map(({ name }) => name)).toEqual(['Seas', 'Tide'])
})

test('merged codes leave every extract with one of them, and one undo brings both back', () => {
  const [from, into] = [add('Sea'), add('Tide')]
  // The first extract holds both codes, so a plain replacement would leave the target in it twice.
  // It has to end as target and "other", with the target in the place of the merged code.
  extracts({ code_ids: [from.id, 'other', into.id] }, { code_ids: ['other'] })
  expect(() => merge(from, from)).toThrow('Choose two different codes to merge.')
  expect(() => merge(from, { id: 'unknown' })).toThrow('Code not found.')
  merge(from, into)
  expect(listAnnotations(project).map((one) => one.code_ids)).toEqual([
    [into.id, 'other'],
    ['other'],
  ])
  expect(listCodes(project)).toEqual([into])
  // Only one extract held the merged code; the one with "other" alone isn't counted.
  expect(audited().at(-1)).toBe('codes merged: "Sea" into "Tide" (1 extracts moved)')
  expect(undo(project)?.label).toBe('Merge codes')
  expect(listCodes(project)).toEqual([from, into])
})

test('a code in use is kept', () => {
  const code = add('Sea')
  extracts({ code_ids: [code.id] })
  expect(() => remove(code)).toThrow(
    '"Sea" is applied to 1 extract. Merge it into another code instead of deleting it.',
  )
  // Called without fields, this writes an empty list, so no extract uses the code any more and it
  // can go.
  extracts()
  remove(code)
  // Deleting a code that is already gone is no error.
  remove(code)
  expect([listCodes(project), label()]).toEqual([[], 'Delete code'])
})

test('a theme takes its new name to the extracts and codes that named it, and no others', () => {
  const theme = themesRequests.add(request, project, { name: 'Loss' }) as LegacyTheme
  add('Sea', { linked_theme: 'Loss' })
  // The second theme differs only in case. It must stay as it is, because a rename follows the
  // exact name, although two themes may not differ by case alone.
  extracts({ theme: 'Loss' }, { theme: 'loss' })
  const rename = (name: string) => themesRequests.update(request, project, theme.id, { name })
  rename(' Change ')
  expect([
    listCodes(project)[0]?.linked_theme,
    ...listAnnotations(project).map((one) => one.theme),
  ]).toEqual(['Change', 'Change', 'loss'])
  expect(themesRequests.list(request, project)).toMatchObject([
    { name: 'Change', color: '#4a6d8c' },
  ])
  expect(audited().at(-1)).toBe('theme renamed: "Loss" → "Change"')

  themesRequests.add(request, project, { name: 'Home' })
  expect(() => rename('home')).toThrow('A theme named "home" already exists.')

  // With a codebook that can't be read, the rename has to fail as a whole: the damaged file isn't
  // written over, and the theme keeps the name "Change" instead of parting from the codes that
  // link to it.
  writeFileSync(codebookPath(project), '{')
  expect(() => rename('Growth')).toThrow('Could not read')
  expect(readFileSync(codebookPath(project), 'utf8')).toBe('{')
  expect(themesRequests.list(request, project)).toMatchObject([{ name: 'Change' }, {}])

  // The codebook is still damaged here, and deleting a theme works all the same.
  themesRequests.remove(request, project, theme.id)
  expect([label(), audited().at(-1)]).toEqual(['Delete theme', 'theme deleted: "Change"'])
})
