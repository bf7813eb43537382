/*
 * Drives `SpeakerChoice` and its menu in a browser as a user would, by keyboard and by mouse.
 * `show` draws one line with two spies as callbacks, and the tests check what the spies were given
 * and where the focus went. The spies change no props, so the line keeps its old speaker after a
 * choice.
 */
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { SpeakerChoice } from './SpeakerChoice'

const onChoose = vi.fn()
const onRenameEverywhere = vi.fn()
/**
 * Drawn synchronously, so the button is there before the first key is pressed.
 */
const show = (speaker: string, speakers = ['Interviewer', 'Speaker 2']) =>
  flushSync(() =>
    root.render(
      <SpeakerChoice
        line={3}
        segmentId="turn"
        {...{ speaker, speakers, onChoose, onRenameEverywhere }}
      />,
    ),
  )
const trigger = (name: string) => page.getByRole('button', { name: `${name}: speaker for line 3` })
const focused = () => document.activeElement?.textContent

test('a line gets another speaker by the keyboard alone', async () => {
  show('Interviewer')
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(page.getByRole('menu', { name: 'Who says line 3?' })).toHaveFocus()
  const visited: (string | null | undefined)[] = []
  // The entries are Interviewer, Speaker 2, Someone else… and Rename. The letter "s" goes to the
  // next entry that begins with it and wraps, so the third one is back at Speaker 2; the arrows
  // wrap at both ends.
  for (const key of ['s', 's', 's', 'r', '{ArrowDown}', '{ArrowUp}', '{Home}']) {
    await userEvent.keyboard(key)
    visited.push(focused())
  }
  const rename = 'Rename Interviewer everywhere'
  expect(visited).toEqual([
    'Speaker 2',
    'Someone else…',
    'Speaker 2',
    rename,
    'Interviewer',
    rename,
    'Interviewer',
  ])
  await userEvent.keyboard('{ArrowDown}{Enter}')
  expect(onChoose.mock.calls).toEqual([['Speaker 2']])
  await expect.element(trigger('Interviewer')).toHaveFocus()
})

test('somebody new is typed, a name of blanks is none, and one that is there already is theirs', async () => {
  show('Needs review')
  await trigger('Needs review').click()
  // The two speakers are `menuitemradio` and don't count. What is left is "Someone else…", since a
  // line in need of review has no name to change everywhere.
  expect(page.getByRole('menuitem').elements()).toHaveLength(1)
  await page.getByRole('menuitem', { name: 'Someone else…' }).click()
  const field = page.getByRole('textbox', { name: 'Who says line 3?' })
  await expect.element(field).toHaveFocus()
  await userEvent.keyboard('  {Enter}')
  await expect.element(page.getByRole('button', { name: 'Done' })).toBeDisabled()
  // The field still holds the two blanks from before, so this checks trimming on both sides.
  await userEvent.keyboard('Rowan {Enter}')
  expect(onChoose.mock.calls).toEqual([['Rowan']])

  await trigger('Needs review').click()
  await page.getByRole('menuitem', { name: 'Someone else…' }).click()
  // Typed in lower case, yet the label that exists is what comes out.
  await userEvent.keyboard('interviewer{Enter}')
  expect(onChoose).toHaveBeenLastCalledWith('Interviewer')
})

test('nothing changes when the menu is left', async () => {
  show('Speaker 2')
  const menu = page.getByRole('menu')
  const escaped = vi.fn()
  // Listens on the document to prove that the menu keeps both keys to itself. Otherwise Escape
  // could also close something around it.
  document.addEventListener('keydown', escaped)
  for (const leave of ['{Escape}', '{Tab}']) {
    await trigger('Speaker 2').click()
    await userEvent.keyboard(leave)
    await expect.element(trigger('Speaker 2')).toHaveFocus()
    await expect.element(menu).not.toBeInTheDocument()
  }
  document.removeEventListener('keydown', escaped)
  expect(escaped).not.toHaveBeenCalled()
  await trigger('Speaker 2').click()
  // Choosing the speaker who is already checked closes the menu without a call to `onChoose`.
  await page.getByRole('menuitemradio', { name: 'Speaker 2', checked: true }).click()
  await trigger('Speaker 2').click()
  await page.getByRole('menuitem', { name: 'Rename Speaker 2 everywhere' }).click()
  expect(onRenameEverywhere.mock.calls).toEqual([['Speaker 2']])
  expect(onChoose).not.toHaveBeenCalled()
})

test('a line without a speaker says so', async () => {
  show(' ', [])
  await trigger('Unnamed').click()
  // Anchored at both ends, so a stray speaker or a rename entry would fail it.
  await expect.element(page.getByRole('menu')).toHaveTextContent(/^Someone else…$/)
  await userEvent.click(document.body)
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
})
