import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { disk, openIpaStudio, words } from '../../../testing/openIpaStudio'

test('a key that is held down in the table saves a quotation once', async () => {
  await openIpaStudio()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('cell', { name: 'And then?' }).click()
  await userEvent.keyboard('{q>4/}')
  await expect.element(page.getByText('Turn 1 saved as a quotation')).toBeVisible()
  await new Promise((done) => setTimeout(done, 100))
  expect(api.annotations.add).toHaveBeenCalledOnce()
  expect(api.annotations.update).not.toHaveBeenCalled()
})

test('a statement that was given for a new theme outlives a name that is taken', async () => {
  disk.extracts = [makeAnnotation({ transcript_id: 'ruth', segment_id: 'turn-1', pet: 'Tea' })]
  await openIpaStudio()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('button', { name: 'Turn → Tea' }).click()
  api.ipa.addPet.mockRejectedValueOnce(new Error('A PET named "Waiting" already exists.'))
  api.ipa.addPet.mockResolvedValueOnce({} as PersonalTheme)
  await page.getByRole('menuitem', { name: /New Personal Experiential Theme/ }).click()
  await userEvent.keyboard('Waiting{Enter}')
  const statement = page.getByRole('textbox', { name: /^Experiential statement for turn 1: req/ })
  await statement.fill('Is left alone')
  await page.getByRole('button', { name: 'OK' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('already exists')
  await page.getByRole('textbox', { name: /^New Personal/ }).fill('Waits')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText(/^"Waits" created/)).toBeVisible()
  expect(disk.extracts.at(-1)).toMatchObject({ note_text: 'Is left alone', pet: 'Waits' })
})

test('a note that is being written on the table stays when another view or phase is pressed', async () => {
  await openIpaStudio()
  const table = page.getByRole('switch', { name: 'Table view' })
  await table.click()
  await page.getByRole('cell', { name: 'And then?' }).click()
  await userEvent.keyboard('n')
  const words = page.getByRole('textbox', { name: 'Descriptive note' })
  await words.fill('Asked quickly')
  await table.click()
  await expect.element(page.getByText('Save or cancel this first.')).toBeVisible()
  await page.getByRole('button', { name: 'Personal themes' }).click()
  await expect.element(words).toHaveValue('Asked quickly')
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('button', { name: 'Personal themes' }).click()
  await expect.element(page.getByText('And then?')).not.toBeInTheDocument()
})

test('nothing waits to be saved once a statement that was begun is deleted again', async () => {
  await openIpaStudio()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('button', { name: 'Add an experiential statement for turn 1' }).click()
  await userEvent.keyboard('A')
  await expect.element(page.getByText('Saving…', { exact: true })).toBeVisible()
  await userEvent.keyboard('{Backspace}')
  await expect.element(page.getByText('Saved', { exact: true })).toBeVisible()
})

test('the table goes on with what is looked for on the page, at the same place', async () => {
  await openIpaStudio()
  await page.getByRole('button', { name: 'Find in this interview' }).click()
  await userEvent.keyboard('a')
  await expect.element(page.getByText('1 / 5')).toBeVisible()
  await userEvent.keyboard('{Enter}{Enter}')
  await page.getByRole('switch', { name: 'Table view' }).click()
  await expect.element(page.getByRole('table', { name: 'Analysis table' })).toBeVisible()
  await expect.element(page.getByRole('searchbox')).toHaveValue('a')
  await expect.element(page.getByText('3 / 5')).toBeVisible()
})

test('a table that is little longer than its room keeps its head, so that its end can be reached', async () => {
  await openIpaStudio()
  await page.getByRole('switch', { name: 'Table view' }).click()
  const table = page.getByRole('table', { name: 'Analysis table' })
  await expect.element(table).toBeVisible()
  const pane = document.querySelector('[aria-label="Interview turns"]') as HTMLElement
  ;(table.element() as HTMLElement).style.height = `${pane.clientHeight + 200}px`
  pane.scrollTop = 200
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
  expect(pane.scrollTop).toBe(200)
  expect(document.querySelector('[data-focus-header="expanded"]')).not.toBeNull()
})

test('the table opens at the turn to which the text has followed the voice', async () => {
  const answers = Array.from({ length: 60 }, () => ({ text: 'The tea was cold. '.repeat(20) }))
  disk.file = makeDocument({ text: 'And then?' }, ...answers)
  await openIpaStudio()
  words(40).scrollIntoView()
  await expect.element(words(40)).toBeInViewport()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await expect.element(page.getByRole('table')).toBeVisible()
  await expect.element(words(40)).toBeInViewport()
})

test('the cells beside a long answer are written next to the words in view', async () => {
  disk.file = makeDocument({ text: 'And then?' }, { text: 'The tea was cold. '.repeat(900) })
  await openIpaStudio()
  await page.getByRole('switch', { name: 'Table view' }).click()
  const add = page.getByRole('button', { name: 'Add conceptual note for turn 2' })
  await expect.element(add).toBeInTheDocument()
  document.querySelector('[aria-label="Interview turns"]')?.scrollTo(0, 3000)
  add.element().dispatchEvent(new MouseEvent('click', { bubbles: true }))
  const cell = page.getByRole('textbox', { name: 'Conceptual note for turn 2' })
  await expect.element(cell).toHaveFocus()
  await expect.element(cell).toBeInViewport({ ratio: 1 })
})
