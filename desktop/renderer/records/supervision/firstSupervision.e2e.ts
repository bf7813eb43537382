/*
 * Takes one supervision through the running app: an entry is written for it, a date is set, the
 * entry is ticked, a line is agreed and notes are typed. Then the app restarts and the same page
 * has to show all of that again. The waits before the restart let saved work appear on screen
 * first.
 */
import { expect } from 'vitest'
import { test } from '../../../testing/kelpwick'

test('what was written for a supervision and agreed there is still there after a restart', async ({
  kelpwick,
}) => {
  // Asks `kelpwick` for its page on each call, because it runs again after the restart, where the
  // `page` and `button` taken below are no longer used.
  const open = async () => {
    await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
    await kelpwick.page.getByRole('link', { name: /Tea/ }).click()
    await kelpwick.page.getByRole('link', { name: 'Reflexive diary' }).click()
  }
  await kelpwick.page.evaluate(() => window.kelpwick.project.create({ title: 'Tea' }))
  await open()
  const { page } = kelpwick
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await button('For supervision').click()
  await page.getByRole('textbox', { name: 'For supervision' }).fill('Was I too quiet?')
  await button('Save entry').click()
  await page.getByText('Entry saved.').waitFor()
  await button('Supervision').click()
  await button('Set a supervision').click()
  // A day this far ahead keeps the meeting upcoming whenever the test runs.
  await page.getByLabel('Day', { exact: true }).fill('2999-02-04')
  await button('Set the date').click()
  await page.getByRole('checkbox', { name: 'Talked through: Was I too quiet?' }).click()
  await page.getByRole('textbox', { name: 'Something you agreed' }).fill('Read on')
  await page.keyboard.press('Enter')
  await page.getByRole('checkbox', { name: 'Done: Read on' }).waitFor()
  await page.getByRole('textbox', { name: /^Notes from/ }).fill('She liked the tide.')
  // The notes go through a save queue, so a restart without this wait could come before they are
  // stored.
  await page.getByText('Saved', { exact: true }).waitFor()

  await kelpwick.restart()
  await open()
  await kelpwick.page.getByRole('button', { name: 'Supervision', exact: true }).click()
  // Reading an attribute fails when several elements match, so this also shows that 'Read on' came
  // back unticked.
  const ticked = kelpwick.page.getByRole('checkbox', { checked: true })
  expect(await ticked.getAttribute('aria-label')).toBe('Talked through: Was I too quiet?')
  await kelpwick.page.getByRole('checkbox', { name: 'Done: Read on' }).waitFor()
  const notes = kelpwick.page.getByRole('textbox', { name: /^Notes from/ })
  expect(await notes.inputValue()).toBe('She liked the tide.')
})
