/*
 * Runs the Navigator in a browser page, with the saved annotations mocked, to check searching,
 * keyboard use and closing. Both tests open the drawer with its button and then type without
 * clicking a field, so they also depend on the drawer putting the focus into its search field.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { StudioDesk } from '../StudioDesk'
import { Navigator } from './Navigator'

test('the library is called, searched and gone through by keyboard, and leaves once something is chosen', async () => {
  // Quotes "Tea 0" to "Tea 44": more than are drawn at once, and with numbers that a search can
  // tell apart.
  const saved = Array.from({ length: 45 }, (_, index) =>
    makeAnnotation({ id: `tea-${index}`, quote: `Tea ${index}`, in_quote_bank: true }),
  )
  api.annotations.list.mockImplementation(async () => saved)
  const transcripts = [
    makeInterview({ id: 'ann', title: 'Ann' }),
    makeInterview({ id: 'nameless', title: null }),
  ]
  const desk = new StudioDesk(makeStudy({ method_type: 'general', transcripts }))
  root.render(<Navigator desk={desk} />)
  const call = page.getByRole('button', { name: 'Navigator' })
  const quotations = page.getByRole('region', { name: 'Saved quotations' }).getByRole('listitem')

  await call.click()
  await expect.element(page.getByRole('button', { name: 'Untitled interview' })).toBeVisible()
  // Of the 45 quotations only the first 30 are drawn to begin with.
  await expect.poll(() => quotations.elements().length).toBe(30)
  // "EA 4" is found inside words and whatever the case: it fits "Tea 4" and "Tea 40" to "Tea 44",
  // which makes six, and no interview.
  await userEvent.keyboard('EA 4')
  await expect
    .element(page.getByRole('button', { name: 'Untitled interview' }))
    .not.toBeInTheDocument()
  await expect.poll(() => quotations.elements().length).toBe(6)
  // The matches stand in the order tea-4, tea-40 and so on, so the second step down is on tea-40.
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{Enter}')
  expect(desk.get().selection).toEqual({ kind: 'quote', id: 'tea-40' })
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  // The button that called the drawer gets the focus back after it closes.
  await expect.element(call).toHaveFocus()
})

test('an interview is found by its title and by whoever was interviewed', async () => {
  api.annotations.list.mockResolvedValue([])
  const transcripts = [
    makeInterview({ id: 'one', title: 'Interview 01', participant: 'Ruth' }),
    makeInterview({ id: 'two', title: 'Interview 02', participant: 'Ada' }),
  ]
  root.render(
    <Navigator desk={new StudioDesk(makeStudy({ method_type: 'general', transcripts }))} />,
  )
  await page.getByRole('button', { name: 'Navigator' }).click()
  const interviews = page.getByRole('region', { name: 'Transcripts' }).getByRole('listitem')
  await expect.poll(() => interviews.elements().length).toBe(2)
  // "ada" is in neither title, only in the participant of the second interview. The text expected
  // below is title and participant, with no space between the two elements.
  await userEvent.keyboard('ada')
  await expect.element(interviews).toHaveTextContent('Interview 02Ada')
})
