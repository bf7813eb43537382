/*
 * Checks how the reading size and typeface are read back from localStorage, and how the panel for
 * choosing them works by keyboard. The storage tests call the load functions directly, where an
 * earlier choice is converted only on the first read. The keyboard test renders a small owner of
 * both states, so that one key press passes through the component, the state and the storage.
 * Storage is emptied before each test, because loading alone can change what is kept there.
 */
import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ReadingSize } from './ReadingSize'
import { loadReadingFont, loadReadingPreset } from './readingTypography'

beforeEach(() => {
  localStorage.clear()
})
test('the serif face takes the place of an earlier choice once, and leaves later ones alone', () => {
  localStorage.setItem('kw-reading-font', 'sans')
  localStorage.setItem('kw-reading-size', 'huge')
  expect([loadReadingFont(), loadReadingPreset()]).toEqual(['serif', 'comfortable'])
  // The same value as above, but the one-time change is done by now, so it counts as a choice of
  // its own.
  localStorage.setItem('kw-reading-font', 'sans')
  expect(loadReadingFont()).toBe('sans')
})

test.each([
  ['0.9', 'compact'],
  ['1.1', 'comfortable'],
  ['1.2', 'large'],
  ['abc', 'comfortable'],
])('an earlier size of %s is taken over as %s, once', (earlier, size) => {
  localStorage.setItem('kw-coding-font', earlier)
  expect(loadReadingPreset()).toBe(size)
  localStorage.setItem('kw-reading-size', 'large')
  // A size under the new key wins, and the old key is gone since the first load.
  expect([loadReadingPreset(), localStorage.getItem('kw-coding-font')]).toEqual(['large', null])
})

function Reader() {
  const [size, setSize] = useState(loadReadingPreset)
  const [font, setFont] = useState(loadReadingFont)
  return (
    <>
      <ReadingSize size={size} font={font} onSizeChange={setSize} onFontChange={setFont} />
      <button type="button">Next</button>
    </>
  )
}

test('size and face are chosen by keyboard, and kept', async () => {
  root.render(<Reader />)
  const option = (name: string) => page.getByRole('radio', { name, exact: true })
  await expect.element(page.getByText('Next')).toBeVisible()
  // The first Tab reaches the "Aa" button, whose focus opens the panel; the second enters the size
  // row at its checked option.
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.element(option('Comfortable')).toHaveFocus()
  await userEvent.keyboard('{ArrowRight}')
  await expect.element(option('Large')).toHaveFocus()
  // Down moves on just as Right does, and from the last option it wraps round to the first.
  await userEvent.keyboard('{ArrowDown}')
  await expect.element(option('Compact')).toHaveFocus()
  await userEvent.keyboard('{Tab}{End}{Home}')
  await expect.element(option('Sans')).toHaveFocus()
  expect([loadReadingPreset(), loadReadingFont()]).toEqual(['compact', 'sans'])
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByText('Next')).toHaveFocus()
  await expect.element(page.getByRole('radiogroup')).not.toBeInTheDocument()

  // The panel closed when the focus went on to "Next", so going back lands on "Aa" and opens it
  // anew.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Tab}')
  await expect.element(option('Compact')).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByText('Aa')).toHaveFocus()
  await expect.element(page.getByRole('radiogroup')).not.toBeInTheDocument()
})
