import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { reflexiveAccountBlocks } from '../../../shared/export/accountBlocks'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makePseudonym } from '../../../testing/makeProject'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'

let file: () => ReflexiveState

/** As it is stored: "One «A» Two". */
const account = (): string =>
  file()
    .themes.flatMap(reflexiveAccountBlocks)
    .map((block) => block.text ?? `«${block.quotationId}»`)
    .join(' ')

beforeEach(() => {
  file = openReflexiveStudio('findings', {
    themes: [
      makeReflexiveTheme({
        name: 'Home',
        status: 'included',
        codeIds: ['Rent'],
        writing: 'One\n\nTwo',
        evidenceIds: ['B', 'A'],
        quotationPositions: { A: 1, B: 2 },
      }),
    ],
    annotations: ['A', 'C'].map((id) =>
      makeAnnotation({ id, quote: `Words of ${id}.`, transcript_id: 'i1', code_ids: ['Rent'] }),
    ),
  })
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const first = page.getByRole('textbox', { name: 'Theme interpretation', exact: true })
const between = page.getByRole('textbox', { name: 'Theme interpretation, continued' }).first()

test('a paragraph between two quotations can be emptied and written anew', async () => {
  await userEvent.clear(between)
  await expect.element(between).toHaveValue('')
  await between.click()
  await userEvent.keyboard('New words')
  await expect.poll(account).toBe('One «A» New words «B»')
})

test('so can the first paragraph, when a quotation stands before it', async () => {
  await button('Move up').first().click()
  await expect.poll(account).toBe('«A» One Two «B»')
  await userEvent.clear(between)
  await userEvent.type(between, 'New words')
  await expect.poll(account).toBe('«A» New words «B»')
})

test('the window waits until an emptied paragraph is gone', async () => {
  await userEvent.clear(between)
  const isClosed = dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(isClosed).toBe(false)
  await expect.poll(account).toBe('One «A» «B»')
})

test('a new paragraph begins wherever one writes', async () => {
  await first.click()
  await userEvent.keyboard('{End}{Enter}{Enter}More')
  await expect.element(first).toHaveValue('One\n\nMore')
  await expect.poll(account).toBe('One More «A» Two «B»')
})

test('once an emptied paragraph is left, the quotations around it stand in the order in which they were read', async () => {
  await userEvent.clear(between)
  await first.click()
  await userEvent.keyboard('{End} more')
  await expect.element(first).toHaveValue('One more')
  await expect.poll(account).toBe('One more «A» «B»')
})

test('a passage is quoted where one writes', async () => {
  await expect.element(button('Quote at the end')).toBeVisible()
  await first.click()
  await userEvent.keyboard('{End}')
  await button('Quote here').click()
  await expect.poll(account).toBe('One «C» «A» Two «B»')
})

test('a quotation whose passage is gone is shown, and can be taken out', async () => {
  const gone = page.getByRole('figure').filter({ hasText: 'no longer in the study' })
  await gone.getByRole('button', { name: 'Take out' }).click()
  await expect.poll(account).toBe('One «A» Two')
})

test('after a quotation was taken out, the keyboard is at the next one, where it can undo that', async () => {
  await button('Take out').first().click()
  await expect.poll(account).toBe('One Two «B»')
  await expect.element(page.getByRole('button', { name: /^Move this quotation/ })).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await button('Take out').click()
  await expect.poll(account).toBe('One Two')
  expect(document.activeElement?.matches('textarea, body')).toBe(false)
})

test('a quotation is dragged between two paragraphs, unless Escape is pressed', async () => {
  const grip = page.getByRole('button', { name: /^Move this quotation/ }).last()
  const drag = async (release: () => void) => {
    const { top } = (await first.element()).getBoundingClientRect()
    const event = { bubbles: true, button: 0, clientY: top }
    grip.element().dispatchEvent(new PointerEvent('pointerdown', event))
    dispatchEvent(new PointerEvent('pointermove', event))
    release()
    dispatchEvent(new PointerEvent('pointerup', event))
  }
  await expect.element(grip).toBeVisible()
  await drag(() => dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' })))
  expect(account()).toBe('One «A» Two «B»')
  await drag(() => undefined)
  await expect.poll(account).toBe('«B» One «A» Two')
})

test('the account beside the export has the pseudonyms that its document will have', async () => {
  const names = { Ann: 'Mia', Rent: 'Bills', Home: 'House' }
  api.pseudonym.list.mockResolvedValue(
    Object.entries(names).map(([real_value, pseudonym]) =>
      makePseudonym({ id: real_value, real_value, pseudonym }),
    ),
  )
  await userEvent.fill(first, 'For Ann')
  await button('Export findings…').click()
  const account = page.getByRole('region', { name: 'Whole account' })
  await expect.element(account).toHaveTextContent(/HomeFor Ann“Words of A.”Ann, Part/)
  await page.getByLabelText('Use pseudonyms').click()
  await expect.element(account).toHaveTextContent(/HouseFor Mia“Words of A.”Interview 01, Part/)
  await expect.element(account).not.toHaveTextContent(/Ann|Home/)
  await button('Read the whole account').click()
  await expect.element(account).toHaveTextContent(/HomeFor Ann/)
})

test('a double click takes out or quotes one passage, not the one that comes under the pointer then', async () => {
  const takeOut = button('Take out')
  await takeOut.first().click()
  await expect.poll(() => takeOut.elements().length).toBe(1)
  takeOut.element().dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 2 }))
  const quote = button('Quote at the end')
  await expect.poll(() => quote.elements().length).toBe(2)
  await quote.first().click()
  await expect.poll(() => quote.elements().length).toBe(1)
  quote.element().dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 2 }))
  await expect.poll(account).toBe('One Two «B» «A»')
  await expect.element(quote).toBeVisible()
})

test('a refused export of the findings leads to what is in its way', async () => {
  const ways = [{ label: 'Open Pseudonyms', address: 'pseudonyms' }]
  api.reflexive.export.mockRejectedValueOnce(Object.assign(new Error('No names yet.'), { ways }))
  await button('Export findings…').click()
  await button('Save as Markdown').click()
  await expect.element(page.getByText('No names yet.')).toBeVisible()
  await expect.element(page.getByRole('link', { name: 'Open Pseudonyms' })).toBeVisible()
})
