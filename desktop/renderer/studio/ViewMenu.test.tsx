/*
 * Tries `ViewMenu` in a real browser page, with mouse and keyboard. `Reader` puts a row of choices
 * and two actions into the menu and a button after it, and reports to `heard` each opening,
 * closing and action. The tests check where the focus goes and compare the calls in their order.
 */
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ChoiceRow } from '../frame/controls/ChoiceRow'
import { LISTEN_MODES, LISTEN_NAMES, LISTEN_WORDS, type ListenMode } from './listenModes'
import { MenuAction, MenuHint, ViewMenu } from './ViewMenu'

/**
 * Flattened, its calls read as one list of events. Each test expects that list from its own
 * beginning, so calls must not carry over from one test to the next.
 */
const heard = vi.fn()
const button = (name: string) => page.getByRole('button', { name, exact: true })
const view = page.getByRole('dialog', { name: 'View' })
const press = (keys: string) => userEvent.keyboard(keys)
const hearKey = ({ key }: KeyboardEvent) => heard(key)

// Only one test adds the listener; removing it where it was not added does nothing.
afterEach(() => removeEventListener('keydown', hearKey))

function Reader() {
  const [mode, setMode] = useState<ListenMode>('follow')
  return (
    <>
      <ViewMenu label="View" onOpenChange={heard}>
        <ChoiceRow
          label="Listen"
          keys={LISTEN_MODES}
          value={mode}
          name={(key) => LISTEN_NAMES[key]}
          onChoose={setMode}
        />
        <MenuHint>{LISTEN_WORDS[mode]}</MenuHint>
        <MenuAction label="Fit the columns" disabled onSelect={() => heard('fit')} />
        <MenuAction label="Reset the columns" onSelect={() => heard('reset')} />
      </ViewMenu>
      <button type="button">Find</button>
    </>
  )
}

test('the mouse leaves the focus where it is, the keyboard goes on at what is chosen', async () => {
  root.render(<Reader />)
  await button('View').click()
  await expect.element(view).toBeVisible()
  await expect.element(button('View')).toHaveFocus()
  await press('{Escape}')
  await press('{Enter}')
  await expect.element(page.getByRole('radio', { name: 'Follow' })).toHaveFocus()
  await press('{ArrowRight}')
  await expect.element(view).toHaveTextContent('Only what is being said stays in view.')
  // Click, Escape and Enter give true, false, true; the arrow key changes the choice but leaves
  // the menu open, so it adds nothing.
  expect(heard.mock.calls.flat()).toEqual([true, false, true])
})

test('Escape closes the menu and nothing around it', async () => {
  root.render(<Reader />)
  await button('View').click()
  await page.getByRole('radio', { name: 'Quiet' }).click()
  // Listens on the window: an Escape that got past the menu would stand in the list as 'Escape'.
  addEventListener('keydown', hearKey)
  await press('{Escape}')
  await expect.element(view).not.toBeInTheDocument()
  await expect.element(button('View')).toHaveFocus()
  expect(heard.mock.calls.flat()).toEqual([true, false])
})

test('an action closes the menu unless it is disabled, and so does the focus that goes on', async () => {
  root.render(<Reader />)
  await button('View').click()
  // Forced, as a click would otherwise wait for a button that is marked `aria-disabled` to become
  // enabled.
  await button('Fit the columns').click({ force: true })
  await expect.element(view).toBeVisible()
  await button('Reset the columns').click()
  await expect.element(view).not.toBeInTheDocument()
  await expect.element(button('View')).toHaveFocus()
  await press('{Enter}')
  await expect.element(page.getByRole('radio', { name: 'Follow' })).toHaveFocus()
  // From the chosen radio the stops are the disabled action, which can still take the focus, then
  // the other action, then Find.
  await press('{Tab}{Tab}{Tab}')
  await expect.element(button('Find')).toHaveFocus()
  await expect.element(view).not.toBeInTheDocument()
  // 'reset' stands before false because the action's own click handler runs before the panel's,
  // which closes.
  expect(heard.mock.calls.flat()).toEqual([true, 'reset', false, true, false])
})

test('a menu that goes while it is open says that it is closed', async () => {
  root.render(<Reader />)
  await button('View').click()
  await expect.element(view).toBeVisible()
  root.render(null)
  await expect.poll(() => heard.mock.calls.flat()).toEqual([true, false])
})
