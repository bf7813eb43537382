/*
 * Checks in a real browser that a long text starts out cut and opens in full, and that a short one
 * gets no button.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import { LongText } from './LongText'

const show = (text: string) =>
  root.render(<LongText text={text}>{(cut) => <p className={cut}>{text}</p>}</LongText>)

test('a whole answer can be read to its end, where a sentence is whole already', async () => {
  // 10 letters 200 times make 2000, well over the limit of 700.
  show('She left. '.repeat(200))
  const words = page.getByRole('paragraph')
  await expect.element(words).toBeVisible()
  // Content taller than its box is being clipped.
  const isCut = () => words.element().scrollHeight > words.element().clientHeight
  expect(isCut()).toBe(true)
  await page.getByRole('button', { name: 'Show all' }).click()
  await expect.poll(isCut).toBe(false)
  show('She left.')
  await expect.element(page.getByRole('button')).not.toBeInTheDocument()
})
