/*
 * Tries three of the controls in a real browser page, where clicks, scrolling and focus behave as
 * they do for a person. Each test renders its own small page into the shared `root`.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { ColorDot } from './ColorDot'
import { NameField } from './NameField'
import { TopControl } from './TopControl'

/**
 * Hears both the row and the dot, so a click that got through to the row would stand among the
 * calls as `['row']`.
 */
const heard = vi.fn()
const button = (name: string) => page.getByRole('button', { name, exact: true })

test('a colour is chosen or taken away without the row around it hearing the click', async () => {
  root.render(
    // biome-ignore lint/a11y: stands for a row that opens on a click.
    <div onClick={() => heard('row')}>
      <ColorDot color="#86a67c" palette={['#86a67c', '#cfa968']} onChange={heard} />
    </div>,
  )
  await button('Set a colour tag').click()
  await button('Colour #cfa968').click()
  await button('Set a colour tag').click()
  await button('Remove colour').click()
  expect(heard.mock.calls).toEqual([['#cfa968'], ['']])
})

test('the way back to the top shows once the list is scrolled well past its height', async () => {
  root.render(
    <div style={{ height: 100, overflow: 'auto' }} data-testid="list">
      <div style={{ height: 1000 }} />
      <TopControl />
    </div>,
  )
  const list = page.getByTestId('list')
  await expect.element(list).toBeVisible()
  // The button shows above 0.9 of the height of 100: 90 is not past that, 91 is. While hidden it
  // has `aria-hidden`, so the search by role finds nothing.
  list.element().scrollTop = 90
  await expect.element(button('↑ Top')).not.toBeInTheDocument()
  list.element().scrollTop = 91
  await button('↑ Top').click()
  await expect.poll(() => list.element().scrollTop).toBe(0)
  await expect.element(list).toHaveFocus()
})

test('names that begin with what was typed are offered first, then those with such a word', async () => {
  // The typed `body` begins the last name, begins a word of the second and stands inside a word of
  // the first; `Work` lacks it and is left out.
  const names = ['Nobody is watching', 'A cold body', 'Work', 'Body and age']
  const choose = (value: string) =>
    root.render(<NameField label="Code" value={value} suggestions={names} onChange={choose} />)
  choose('')
  await page.getByRole('combobox', { name: 'Code' }).fill('body')
  const offered = page.getByRole('option')
  await expect
    .poll(() => offered.elements().map(({ textContent }) => textContent))
    .toEqual(['Body and age', 'A cold body', 'Nobody is watching'])
})
