/*
 * Runs the theme page in a browser against a mocked API, with one desk shared by the tests. Before
 * each test a personal theme called "Tea" is made anew, the list mocks are set to answer with it,
 * and the page is rendered for the desk's selection. Tests that change themes let the update mock
 * write its patch back into the variable that the list mock reads, so a reload after `expire`
 * shows what was saved. They cover refused and accepted names, subthemes typed in a row, linking
 * to a group, and a memo taken up again from a draft.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makePersonalTheme } from '../../../testing/makePersonalTheme'
import { makeStudy } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { MemoryRouter } from 'react-router'
import { PromptHost } from '../../frame/dialogs/PromptHost'
import { draftsAreRead } from '../../frame/saving/Drafts'
import { stored } from '../../study/stored'
import { StudioDesk, useDesk } from '../StudioDesk'
import { ThemePage } from './ThemePage'
import { goOnWriting } from './themeEdits'

/**
 * The mocks read this variable when they are called, so assigning a new object here changes what
 * the next reload returns.
 */
let pet: PersonalTheme
const desk = new StudioDesk(makeStudy())

/**
 * Follows the desk's selection as the app would, so a selection made by a test or by the page
 * itself reaches `ThemePage` as a prop. Without a theme selected it draws nothing.
 */
function Shown() {
  const selection = useDesk(desk, (state) => state.selection)
  const isTheme = selection?.kind === 'pet' || selection?.kind === 'get'
  return isTheme && <ThemePage desk={desk} selection={selection} />
}

beforeEach(() => {
  const whose = { transcript_id: 'ann', participant_pseudonym: 'Ann' }
  pet = makePersonalTheme('tea', { name: 'Tea', ...whose })
  api.ipa.list.mockImplementation(async () => ({ pets: [pet], gets: [] }))
  // The passage takes the theme's name at the time of the call, so it stays linked to the theme
  // through each rename.
  api.annotations.list.mockImplementation(async () => [makeAnnotation({ pet: pet.name })])
  api.diary.list.mockResolvedValue([])
  desk.select({ kind: 'pet', id: 'Tea' })
  root.render(
    <MemoryRouter>
      <Shown />
      <PromptHost />
    </MemoryRouter>,
  )
})

test('a refused name stands there again with the reason, and the page goes along with renames', async () => {
  // The single refusal is used up by the first call, for "Sea"; the second, for "Cold tea",
  // reaches the implementation below.
  api.ipa.updatePet.mockRejectedValueOnce(new Error('A PET named "Sea" already exists.'))
  api.ipa.updatePet.mockImplementation(async (_project, _id, patch) => {
    pet = { ...pet, ...patch }
    return pet
  })
  await page.getByRole('button', { name: 'Rename' }).click()
  const field = page.getByRole('textbox', { name: 'PET name:' })
  await field.fill('Sea')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('already exists')
  await expect.element(field).toHaveValue('Sea')
  await field.fill('Cold tea')
  await userEvent.keyboard('{Enter}')
  const heading = page.getByRole('heading', { level: 2 }).first()
  await expect.element(heading).toHaveTextContent('Cold tea')

  // Renames the theme behind the page's back. Passages carry the theme's name, so both stores have
  // to be read again, or the passage would still point to "Cold tea" and the count of supporting
  // passages would not hold.
  pet = { ...pet, name: 'Tea' }
  stored.annotations.expire()
  stored.ipaThemes.expire()
  await expect.element(heading).toHaveTextContent(/^Tea$/)
  await expect.element(page.getByText('1 supporting passage')).toBeVisible()
})

test('subthemes can be typed one after the other, and a refused name comes back', async () => {
  let group: GroupTheme = {
    ...{ id: 'rest', name: 'Rest', memo: '', created_at: '', updated_at: '' },
    ...{ convergence_notes: '', divergence_notes: '', subthemes: [] },
  }
  api.ipa.list.mockImplementation(async () => ({ pets: [], gets: [group] }))
  api.ipa.updateGet.mockImplementation(async (_project, _id, patch) => {
    group = { ...group, ...patch }
    return group
  })
  // The page was first rendered with the list from `beforeEach`; expiring it makes the group known
  // before it is selected.
  stored.ipaThemes.expire()
  desk.select({ kind: 'get', id: 'Rest' })
  await page.getByRole('button', { name: 'Subthemes', exact: true }).click()
  const field = page.getByRole('textbox', { name: '+ Add subtheme' })
  await field.click()
  // Both names are typed with one click on the field, so the field has to keep the focus after the
  // first Enter.
  await userEvent.keyboard('Sleep{Enter}Tea alone{Enter}')
  await expect.element(page.getByRole('heading', { name: 'Tea alone' })).toBeVisible()

  api.ipa.updateGet.mockRejectedValueOnce(new Error('The disk is full.'))
  await userEvent.keyboard('Walks{Enter}')
  await expect.element(field).toHaveValue('Walks')
  // The refused call never reached the implementation that merges patches, so the group still has
  // just the first two subthemes.
  expect(group.subthemes?.map(({ name }) => name)).toEqual(['Sleep', 'Tea alone'])
})

test('a personal theme is linked to a group by its exact name', async () => {
  // The name has two spaces in a row. The option is looked up with one, as white space is
  // collapsed for display, but the theme has to be saved with both, or the link would not match
  // the group's name.
  const group = { id: 'loss', name: 'Loss  of self', memo: '', created_at: '', updated_at: '' }
  api.ipa.list.mockImplementation(async () => ({
    pets: [pet],
    gets: [{ ...group, convergence_notes: '', divergence_notes: '' }],
  }))
  api.ipa.updatePet.mockImplementation(async (_project, _id, patch) => {
    pet = { ...pet, ...patch }
    return pet
  })
  stored.ipaThemes.expire()
  const groups = page.getByRole('combobox', { name: 'Link to a group theme' })
  await expect.element(groups).toHaveTextContent('Loss')
  await groups.selectOptions(page.getByRole('option', { name: 'Loss of self' }))
  await expect.poll(() => pet.get).toBe('Loss  of self')
})

test('a memo that was being written when the power failed is gone on with', async () => {
  // The draft belongs to the theme with the id "tea" and holds the field, the question and the
  // text that the dialog needs to open again.
  const begun = { id: 'tea', field: 'memo', question: 'Memo:', text: 'It went cold' }
  const text = JSON.stringify({ texts: { tea: begun } })
  api.studioNotes.get.mockResolvedValue({ transcript_id: 'drafts', text, updated_at: '' })
  api.ipa.updatePet.mockImplementation(async (_project, _id, patch) => ({ ...pet, ...patch }))
  // The drafts have to be read first, since `goOnWriting` takes up what was found in them.
  await draftsAreRead(desk.project.id)
  // Not awaited, because the test itself has yet to answer the question that this opens.
  void goOnWriting(desk)
  const field = page.getByRole('textbox', { name: 'Memo:' })
  await expect.element(field).toHaveValue('It went cold')
  // Nothing is clicked before typing, so the dialog has to open with the focus in the field and
  // the caret behind the old text.
  await userEvent.keyboard(' twice.{Control>}{Enter}{/Control}')
  await expect
    .poll(() => api.ipa.updatePet.mock.lastCall)
    .toEqual([desk.project.id, 'tea', { memo: 'It went cold twice.' }])
})
