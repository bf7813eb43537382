/*
 * Opens the whole quote bank in a browser page over a mocked api, and checks its filters, marks,
 * headings, retries and export. The setup before each test gives the study, its codes, the places
 * and a way to update; open then supplies the quotations and renders. A mock that matters to the
 * first read therefore has to be replaced before open is called.
 */
import { HashRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation } from '../../../shared/coding/annotations'
import { EMPTY_FLAGS } from '../../../shared/coding/annotations'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import { makeStudy } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import { stored } from '../../study/stored'
import { QuoteBankScreen } from './QuoteBankScreen'

/**
 * In the bank unless the fields say otherwise, as the screen leaves out the rest.
 */
const quotation = (id: string, fields: Partial<Annotation> = {}): Annotation =>
  makeAnnotation({ id, quote: `Words of ${id}`, in_quote_bank: true, ...fields })

const favourite = { flags: { ...EMPTY_FLAGS, favorite: true } }

function open(extracts: Annotation[]) {
  // Set before rendering, because the screen reads the list as soon as it is there.
  api.annotations.list.mockResolvedValue(extracts)
  // The route takes the project's id, tea, from this hash.
  location.hash = '/projects/tea/quotes'
  root.render(
    <HashRouter>
      <Routes>
        <Route path="/projects/:projectId/quotes" element={<QuoteBankScreen />} />
      </Routes>
    </HashRouter>,
  )
}

beforeEach(() => {
  api.project.get.mockResolvedValue(makeStudy())
  api.codebook.list.mockResolvedValue([makeCode(), makeCode({ id: 'sea', name: 'Sea' })])
  // Only a and b have a place. Any other quotation shows the line number that it was stored with.
  api.quoteBank.places.mockResolvedValue([
    { id: 'a', line_number: 7, timestamp: '00:12', found: true },
    { id: 'b', line_number: 1, timestamp: '', found: false },
  ])
  // Flags are merged on their own, since a plain spread would replace the whole set by the one
  // flag in the patch. The merge starts from the extracts that were opened, so an earlier update
  // is not remembered here.
  api.annotations.update.mockImplementation(async (_project, id, { flags, ...patch }) => {
    const stored = (await api.annotations.list('tea')).find((one) => one.id === id) as Annotation
    return { ...stored, ...patch, flags: { ...stored.flags, ...flags } }
  })
})

test('filters stay in reach for as long as one of them hides quotations', async () => {
  // Six quotations are one more than the bank shows without a filter bar. Just a and b are
  // favourites.
  open(
    ['a', 'b', 'c', 'd', 'e', 'f'].map((id) => quotation(id, 'ab'.includes(id) ? favourite : {})),
  )
  await userEvent.click(page.getByRole('button', { name: '★ Favourites' }))
  await userEvent.selectOptions(page.getByLabelText('View', { exact: true }), 'Cards')
  // Takes away one of the two favourites that are shown. One of five is left in view, which is the
  // 1/5 on the button below.
  await userEvent.click(page.getByRole('button', { name: 'Remove from bank' }).first())
  await userEvent.click(page.getByRole('button', { name: 'Clear filters (1/5)' }))
  await expect.element(page.getByText('Words of f')).toBeVisible()
  // Five quotations with no filter set are too few for the bar, so it goes.
  await expect.element(page.getByRole('button', { name: '★ Favourites' })).not.toBeInTheDocument()
})

test('two marks set one after the other both stay, and show before they are stored', async () => {
  open([quotation('a')])
  await userEvent.selectOptions(page.getByLabelText('View', { exact: true }), 'Cards')
  // Holds the answers back, so that the marks are checked while neither of them is stored.
  const answers: (() => void)[] = []
  api.annotations.update.mockImplementation(
    (_project, _id, { flags }) =>
      new Promise((resolve) => {
        answers.push(() => resolve(quotation('a', { flags: { ...EMPTY_FLAGS, ...flags } })))
      }),
  )
  const [strong, review] = [
    page.getByLabelText('Strong quotation'),
    page.getByLabelText('Needs review'),
  ]
  await userEvent.click(strong)
  await userEvent.click(review)
  await expect.element(strong).toBeChecked()
  await expect.element(review).toBeChecked()
  // Each request carries its own flag alone, not the state of both.
  expect(api.annotations.update.mock.calls.map(([, , patch]) => patch)).toEqual([
    { flags: { strong_quote: true } },
    { flags: { needs_checking: true } },
  ])
  for (const answer of answers) answer()
})

/**
 * Each way back comes with the words that complete the name of its test.
 */
const returns: [when: string, comeBack: () => unknown][] = [
  ['after the next change', () => userEvent.click(page.getByLabelText('Strong quotation'))],
  ['when somebody comes back to the window', () => dispatchEvent(new Event('focus'))],
]
for (const [when, comeBack] of returns) {
  test(`codes that couldn’t be read are tried again ${when}`, async () => {
    api.codebook.list.mockRejectedValue(new Error('The disk is asleep.'))
    open([quotation('a', { code_ids: ['sea'] })])
    await userEvent.selectOptions(page.getByLabelText('View', { exact: true }), 'Cards')
    // Waits for the failure to reach the store. Otherwise the mock below could already answer the
    // first read, and nothing would have been tried again.
    await expect.poll(() => stored.codes.get(['tea']).error).toBeDefined()
    api.codebook.list.mockResolvedValue([makeCode({ id: 'sea', name: 'Sea' })])
    await comeBack()
    await expect.element(page.getByText('Sea', { exact: true }).first()).toBeVisible()
  })
}

test('quotations stand under the names of all their codes, with where they are now', async () => {
  open([
    quotation('a', { code_ids: ['home', 'sea'], speaker: 'Ann' }),
    quotation('b', { code_ids: ['home'] }),
    quotation('c'),
  ])
  await userEvent.selectOptions(page.getByLabelText('View', { exact: true }), 'By code')
  const headings = page.getByRole('heading', { level: 2 })
  // One heading for each combination of codes: c has none, b has Home, and a has both. They stand
  // in alphabetical order, with the bracket before the letters.
  await expect
    .poll(() => headings.elements().map((one) => one.textContent))
    .toEqual(['(uncoded)', 'Home', 'Home, Sea'])
  await expect.element(page.getByText('Ann · L7 · 00:12')).toBeVisible()
  await expect.element(page.getByText('L1 · words changed')).toBeVisible()
})

test('the quotations that are shown are exported, newest first, with pseudonyms if they are wanted', async () => {
  open([quotation('a'), quotation('b', { created_at: '2027-01-01' })])
  api.quoteBank.exportDocx.mockResolvedValue({ output_path: '/tea/quotes.docx' })
  api.app.revealPath.mockResolvedValue({ ok: true })
  await userEvent.click(page.getByLabelText('Use pseudonyms'))
  await userEvent.click(page.getByRole('button', { name: 'Export document' }))
  await expect.element(page.getByText('Exported 2 quotes to /tea/quotes.docx')).toBeVisible()
  // The later date puts b first, although it was passed second.
  expect(api.quoteBank.exportDocx).toHaveBeenCalledWith('tea', ['b', 'a'], {
    anonymised: true,
    wordStyle: 'styled',
  })
})
