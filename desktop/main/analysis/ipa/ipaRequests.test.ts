/*
 * Calls the ipaRequests handlers on a fresh project in a temporary data folder and checks what
 * each leaves behind. Themes are referred to by name in extracts, subthemes, diary links and
 * drafts, so many tests rename, regroup or remove a theme and then look at those places. The small
 * helpers wrap the handlers and give their results a type, while history labels and the files on
 * disk show how the edits were recorded.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Annotation } from '../../../shared/coding/annotations'
import type { GroupTheme, IpaStore, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { historyRequests } from '../../projects/historyRequests'
import type { RequestContext } from '../../requests/handlers'
import { annotationsPath, auditTrailPath, ipaPath } from '../../store/analysisFolder'
import { listHistory } from '../../store/history'
import { createProject } from '../../store/projects'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { listAnnotations, writeAnnotations } from '../coding/annotations'
import { getStudioNote, setStudioNote } from '../notes/studioNotes'
import { addDiaryEntry, listDiary } from '../records/diary'
import { ipaRequests } from './ipaRequests'

temporaryDataFolder()

const request = {} as RequestContext

let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'ipa' }).id)
})

const list = () => ipaRequests.list(request, project) as IpaStore
const addPet = (name: string) => ipaRequests.addPet(request, project, { name }) as PersonalTheme
const addGet = (name: string) => ipaRequests.addGet(request, project, { name }) as GroupTheme
const updatePet = (pet: PersonalTheme, patch: Partial<PersonalTheme>) =>
  ipaRequests.updatePet(request, project, pet.id, patch) as PersonalTheme
const updateGet = (get: GroupTheme, patch: Partial<GroupTheme>) =>
  ipaRequests.updateGet(request, project, get.id, patch) as GroupTheme
const extracts = (...fields: Partial<Annotation>[]) =>
  writeAnnotations(project, fields.map(makeAnnotation))
/**
 * Newest first, so labels()[0] belongs to the latest change.
 */
const labels = () => listHistory(project).entries.map(({ label }) => label)

/** The names in one subtheme of each group. */
const subthemes = () => list().gets.map((get) => get.subthemes?.[0]?.pet_names)
/**
 * A patch with a single subtheme that lists the given names, whether or not those themes are
 * linked to the group.
 */
const subtheme = (...pet_names: string[]) => ({
  subthemes: [{ id: 'one', name: 'One', divergent: false, pet_names }],
})

test('themes that only extracts name are stored once, and reading writes nothing more', () => {
  list()
  expect(existsSync(ipaPath(project))).toBe(false)
  addPet('Loss')
  // Names match whatever their case: "loss" belongs to the stored Loss, and "HOPE" adds nothing to
  // "Hope". The first extract to name a theme settles its spelling and its transcript.
  extracts(
    { pet: 'loss', get: '' },
    { pet: 'Hope', get: 'Change', transcript_id: 'one' },
    { pet: 'HOPE', get: 'change', transcript_id: 'two' },
  )
  expect(list()).toMatchObject({
    pets: [{ name: 'Loss' }, { name: 'Hope', get: 'Change', transcript_id: 'one' }],
    gets: [{ name: 'Change', convergence_notes: '' }],
  })
  // The text is compared as a whole, so a second read that stored the themes again, even with
  // nothing but new ids, would fail.
  const written = readFileSync(ipaPath(project), 'utf8')
  list()
  expect(readFileSync(ipaPath(project), 'utf8')).toBe(written)
})

test('what is written about a theme follows its new name, and its old one again', () => {
  const change = addGet('Change')
  const link = { kind: 'get', ref: 'Change' } as const
  // The second link has the same name but points to a personal theme. Renaming the group must
  // leave it alone, which is why it still reads "Change" in each expectation.
  addDiaryEntry(project, { text: 'It is slow.', links: [link, { kind: 'pet', ref: 'Change' }] })
  const draft = (name: string) => getStudioNote(project, `reflection:ipa:gets:${name}`).text
  setStudioNote(project, 'reflection:ipa:gets:Change', 'Is it')
  updateGet(change, { name: 'Growth' })
  const refs = () => listDiary(project)[0]?.links.map(({ ref }) => ref)
  expect([refs(), draft('Change'), draft('Growth')]).toEqual([['Growth', 'Change'], '', 'Is it'])
  // The draft is edited after the rename. Undo must carry this later text back to the old name and
  // not bring back the earlier "Is it".
  setStudioNote(project, 'reflection:ipa:gets:Growth', 'Is it slow?')
  historyRequests.undo(request, project)
  const written = () => [refs(), draft('Change'), draft('Growth')]
  expect(written()).toEqual([['Change', 'Change'], 'Is it slow?', ''])
  historyRequests.redo(request, project)
  expect(written()).toEqual([['Growth', 'Change'], '', 'Is it slow?'])
})

test('a renamed personal theme keeps its extracts and its place in a subtheme', () => {
  const [loss, hope] = [addPet('Loss'), addPet('Hope')]
  updateGet(addGet('Change'), subtheme('Loss', 'Hope'))
  extracts({ pet: 'Loss' }, { pet: 'Hope' })
  // The new name differs from the old one only by case and blanks. It must be trimmed and must not
  // be taken for a duplicate of the theme itself, whereas "hope" below collides with another
  // theme.
  updatePet(loss, { name: ' LOSS ' })
  expect([subthemes(), listAnnotations(project).map(({ pet }) => pet)]).toEqual([
    [['LOSS', 'Hope']],
    ['LOSS', 'Hope'],
  ])
  expect(() => updatePet(loss, { name: 'hope' })).toThrow('A PET named "hope" already exists.')
  // A blank name is ignored while the rest of the patch is stored.
  expect(updatePet(hope, { name: ' ', memo: 'x' })).toMatchObject({ name: 'Hope', memo: 'x' })
  // The pattern is anchored at the end of the file, so neither the refused rename nor the blank
  // one may have added a line after this.
  expect(readFileSync(auditTrailPath(project), 'utf8')).toMatch(/PET renamed: "Loss" → "LOSS"\n$/)
})

test('a personal theme stands in the subthemes of its own group alone', () => {
  const loss = addPet('Loss')
  // Both groups list Loss in a subtheme although it is in neither, so each later step shows which
  // of the two places is cleared.
  for (const name of ['Change', 'Growth']) updateGet(addGet(name), subtheme('Loss'))
  updatePet(loss, { get: 'Growth' })
  expect(subthemes()).toEqual([[], ['Loss']])
  // A patch without get must leave the places alone; an empty get, further down, clears them.
  updatePet(loss, { summary: 'x' })
  expect(subthemes()).toEqual([[], ['Loss']])
  updatePet(loss, { get: '' })
  expect(subthemes()).toEqual([[], []])
  expect(labels().slice(0, 3)).toEqual([
    'Remove theme from its group',
    'Edit personal theme',
    'Group theme under “Growth”',
  ])
})

test('a group takes its new name to its themes and extracts, and leaves them when it goes', () => {
  const change = addGet('Change')
  updatePet(addPet('Loss'), { get: 'Change' })
  extracts({ get: 'Change' })
  const groups = () => [list().pets[0]?.get, listAnnotations(project)[0]?.get]
  updateGet(change, { name: 'Growth' })
  expect(groups()).toEqual(['Growth', 'Growth'])
  // Deleting a group only empties the name on its themes and extracts; both go on existing.
  ipaRequests.removeGet(request, project, change.id)
  expect([groups(), list().gets]).toEqual([['', ''], []])
  expect(labels()[0]).toBe('Delete group theme “Growth”')
})

test('a personal theme that goes leaves no name behind', () => {
  const loss = addPet('Loss')
  updateGet(addGet('Change'), subtheme('Loss'))
  extracts({ pet: 'Loss' })
  ipaRequests.removePet(request, project, loss.id)
  expect([list().pets, subthemes(), listAnnotations(project)[0]?.pet]).toEqual([[], [[]], ''])
  // Removing the same id again does not throw. Its name can no longer be found, so the newer label
  // has none.
  ipaRequests.removePet(request, project, loss.id)
  expect(labels().slice(0, 2)).toEqual(['Delete personal theme', 'Delete personal theme “Loss”'])
})

test('a memo written in one go is one step', () => {
  // Only Date is faked, so the clock stands still until setSystemTime moves it, and real timers
  // keep running.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const change = addGet('Change')
  for (const memo of ['a', 'ab', 'abc']) {
    updateGet(change, { memo })
    vi.setSystemTime(Date.now() + 4000)
  }
  // The memos fall at 0, 4, 8 and 12 seconds. The first three lie within the 10 seconds allowed
  // from the first write and share one step. The fourth starts another, though only 4 seconds have
  // passed since the third.
  updateGet(change, { memo: 'abcd' })
  // A patch that holds more than the memo is an ordinary edit with its own label, and never joins
  // the memo steps.
  updateGet(change, { memo: 'x', color: '' })
  const memo = 'Write group memo “Change”'
  expect(labels()).toEqual(['Edit group theme', memo, memo, 'Create group theme “Change”'])
})

test('extracts that can’t be read stop a new name before it is written', () => {
  const loss = addPet('Loss')
  // A lone brace is not valid JSON. Extracts must be read before the theme store is written, or
  // the theme would have its new name while its extracts kept the old one.
  writeFileSync(annotationsPath(project), '{')
  expect(() => updatePet(loss, { name: 'Hope' })).toThrow('Could not read')
  expect(JSON.parse(readFileSync(ipaPath(project), 'utf8')).pets).toMatchObject([{ name: 'Loss' }])
})
