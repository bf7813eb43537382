/*
 * Checks in a browser page that marks ticked in quick succession on one passage do not undo each
 * other.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeStudy } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { StudioDesk } from '../StudioDesk'
import { QuotationPage } from './QuotationPage'

test('a mark is sent alone, whatever others are still on their way', async () => {
  // This variable plays the stored record: an update replaces it, and the list returns it as it is
  // by then.
  let passage = makeAnnotation({ quote: 'The tea went cold.' })
  api.annotations.list.mockImplementation(async () => [passage])
  // Flags are merged one level deeper than the rest, so a patch with one flag leaves the others as
  // they were.
  api.annotations.update.mockImplementation(async (_project, _id, { flags, ...patch }) => {
    passage = { ...passage, ...patch, flags: { ...passage.flags, ...flags } }
    return passage
  })
  root.render(<QuotationPage desk={new StudioDesk(makeStudy())} id={passage.id} />)
  // Clicks the element directly and without waiting, so that all three changes set out in a row.
  const tick = (name: string) =>
    (page.getByRole('checkbox', { name }).element() as HTMLInputElement).click()
  await expect.element(page.getByRole('checkbox', { name: 'Favourite' })).toBeVisible()
  tick('Favourite')
  tick('Needs review')
  tick('Keep this passage as a saved quotation')
  await expect.poll(() => passage.in_quote_bank).toBe(true)
  // The flag that was not ticked must still be false.
  expect(passage.flags).toMatchObject({ favorite: true, needs_checking: true, key_phrase: false })
})
