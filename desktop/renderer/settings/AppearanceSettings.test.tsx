/*
 * Drives the appearance screen's checkbox for the earlier Read view and checks both what is shown
 * and what is stored. The two tests start from opposite states, so the fold begins shut in one and
 * open in the other.
 */
import { MemoryRouter } from 'react-router'
import { afterEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { AppearanceSettings } from './AppearanceSettings'

const KEY = 'kw-ipa-earlier-read'

afterEach(() => {
  localStorage.clear()
})

const show = () =>
  root.render(
    <MemoryRouter>
      <AppearanceSettings />
    </MemoryRouter>,
  )
const box = () => page.getByRole('checkbox', { name: /earlier Read view/ })

test('the earlier view is on only for the value that this screen writes', async () => {
  // Any value but '1' counts as off, so the box starts unticked and the fold has to be opened
  // first.
  localStorage.setItem(KEY, 'true')
  show()
  await page.getByText('Earlier views').click()
  await expect.element(box()).not.toBeChecked()
  await box().click()
  await expect.element(box()).toBeChecked()
  expect(localStorage.getItem(KEY)).toBe('1')
})

test('turning the earlier view off forgets it and folds it away, with the focus on its title', async () => {
  localStorage.setItem(KEY, '1')
  show()
  await box().click()
  await expect.element(box()).not.toBeInTheDocument()
  await expect.element(page.getByText('Earlier views')).toHaveFocus()
  expect(localStorage.getItem(KEY)).toBeNull()
})
