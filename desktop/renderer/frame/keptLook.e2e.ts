/*
 * Sets the look of the window, restarts the app and checks that the look is still there.
 */
import { expect } from 'vitest'
import { test } from '../../testing/kelpwick'

test('the window opens with the room, the light and the folded sidebar it was closed with', async ({
  kelpwick,
}) => {
  const button = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  await button('Appearance').click()
  await button('Night').click()
  await button('Tide, by day and at night').click()
  await kelpwick.page.keyboard.press('Escape')
  await kelpwick.page.keyboard.press('Control+b')
  // The button has this name once the sidebar is folded, so the restart waits for that.
  await button('Show the sidebar (⌘B)').waitFor()

  await kelpwick.restart()
  await button('Show the sidebar (⌘B)').waitFor()
  const paper = await kelpwick.page.evaluate(() => getComputedStyle(document.body).backgroundColor)
  expect(paper).toBe('rgb(36, 54, 61)')
})
