/*
 * Tries the code list and the passage list beside the text of the reflexive reader, in a browser
 * and with a mocked api. The tests fill the shared study first and open the reader after that,
 * then press and type as a reader would. They check what the page shows, which updates reached the
 * api and what was asked of the surroundings.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../../testing/api'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { makeCode } from '../../../../testing/makeCode'
import {
  asked,
  openReflexiveReader,
  pressOnTurn,
  study,
} from '../../../../testing/openReflexiveReader'

/**
 * Name and count are run together in the text of a row: 'Loss1' is the code Loss with one passage.
 * The count is that of the whole study, as Loss has none with Ruth yet.
 */
const names = () =>
  [...document.querySelectorAll('#rta-reader-side li > button[aria-expanded]')].map(
    ({ textContent }) => textContent,
  )
const row = (name: string) => page.getByTitle('Double-click to rename').filter({ hasText: name })

test('codes are found, opened, applied, renamed and recoloured beside the text', async () => {
  study.codes = [makeCode(), makeCode({ id: 'loss', name: 'Loss' })]
  study.extracts = [
    ...study.extracts,
    makeAnnotation({
      ...{ id: 'far', transcript_id: 'other', code_ids: ['loss', 'home'] },
      ...{ updated_at: '2026-05-05T10:00:00Z' },
    }),
  ]
  await openReflexiveReader()
  expect(names()).toEqual(['Home2', 'Loss1'])
  await page.getByLabelText('Find a reading code').fill('lo')
  await expect.poll(names).toEqual(['Loss1'])

  await row('Loss').click()
  await expect.element(page.getByText('0 with Ruth · 1 in the study')).toBeVisible()
  const apply = page.getByRole('button', { name: 'Apply to selection' })
  // Without chosen words there is nothing to apply the code to, so the button is not there at all.
  await expect.element(apply).not.toBeInTheDocument()
  // Chooses words with the keys alone. The quote looked for below begins with them.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}')
  await apply.click()
  await expect.element(page.getByText('1 with Ruth · 2 in the study')).toBeVisible()
  await expect.element(page.getByRole('button', { name: '“The' })).toBeVisible()

  await page.getByRole('button', { name: 'Plum' }).click()
  expect(api.codebook.update).toHaveBeenLastCalledWith('tea', 'loss', { color: '#6d4a8c' })
  await page.getByRole('button', { name: 'Rename' }).click()
  await userEvent.keyboard('Losing{Enter}')
  await expect.poll(names).toEqual(['Losing'])
  // After Enter the focus returns to the row, so that someone using the keys does not lose their
  // place.
  await expect.element(row('Losing')).toHaveFocus()
  expect(api.codebook.update).toHaveBeenLastCalledWith('tea', 'loss', { name: 'Losing' })
  // Counted beforehand to show that escape sends nothing: the number must be the same afterwards.
  const calls = api.codebook.update.mock.calls.length
  await row('Losing').dblClick()
  await userEvent.keyboard('Else{Escape}')
  await expect.element(row('Losing')).toHaveFocus()
  expect(api.codebook.update).toHaveBeenCalledTimes(calls)
  await row('Losing').dblClick()
  await userEvent.keyboard('Lost')
  // Leaving the field by a click keeps the new name as Enter does, but the focus stays where the
  // click went.
  await page.getByLabelText('Find a reading code').click()
  await expect.poll(names).toEqual(['Lost'])
  await expect.element(page.getByLabelText('Find a reading code')).toHaveFocus()
  await page.getByRole('button', { name: 'Manage' }).click()
  expect(asked.openCollection).toHaveBeenLastCalledWith('loss')
})

test('passages are listed from the interview or the study, and lose their codes there', async () => {
  // The added passage is from another interview and has a code the study does not know, which is
  // shown as unavailable instead of being dropped.
  study.extracts = [
    ...study.extracts,
    makeAnnotation({
      ...{ id: 'far', transcript_id: 'other', transcript_title: 'Jon', code_ids: ['gone'] },
      quote: 'I left.',
    }),
  ]
  await openReflexiveReader()
  await page.getByRole('button', { name: 'Passages' }).click()
  const passages = page.getByRole('button', { name: /^“/ })
  // Only the passage of the open interview is listed at first. The other comes in with the whole
  // study.
  expect(passages.elements()).toHaveLength(1)
  await page.getByRole('button', { name: 'Across the study' }).click()
  await expect.poll(() => passages.elements()).toHaveLength(2)
  await expect.element(page.getByText('Unavailable code')).toBeVisible()
  await passages.last().click()
  expect(asked.openSource).toHaveBeenCalledWith(expect.objectContaining({ id: 'far' }))
  await page.getByRole('button', { name: 'Remove Home from this passage' }).click()
  await expect
    .element(page.getByText('Your coded passages will appear here as you read.'))
    .toBeVisible()
})
