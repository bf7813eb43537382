import type { ComponentProps } from 'react'
import { MemoryRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { api as requests } from '../frame/api'
import '../frame/base.css'
import { STANDARD_TOOLS } from './standardTools'
import { useUndoKeys } from './useUndoKeys'
import { WorkspaceShell } from './WorkspaceShell'

const heard = vi.fn()
const button = (name: string) => page.getByRole('button', { name, exact: true })
const press = (keys: string) => userEvent.keyboard(keys)

beforeEach(() => {
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

function Studio(props: Partial<ComponentProps<typeof WorkspaceShell>>) {
  useUndoKeys(
    () => heard('undo'),
    () => heard('redo'),
  )
  return (
    <WorkspaceShell
      project={makeStudy({ method_type: 'grounded_theory' })}
      ariaLabel="Studio"
      title="Grounded theory"
      status="saved"
      phases={[
        { id: 'read', label: 'Read' },
        { id: 'write', label: 'Write' },
      ]}
      current="read"
      onPhase={heard}
      onUndo={() => heard('undo')}
      onRedo={() => heard('redo')}
      {...props}
    >
      {props.children ?? <textarea aria-label="Memo" />}
    </WorkspaceShell>
  )
}

const show = (props: Partial<ComponentProps<typeof WorkspaceShell>> = {}) =>
  root.render(
    <MemoryRouter initialEntries={['/studio']}>
      <SharedAudioProvider>
        <Routes>
          <Route path="/studio" element={<Studio {...props} />} />
          <Route path="*" element="Elsewhere" />
        </Routes>
      </SharedAudioProvider>
    </MemoryRouter>,
  )

test('undo and redo are named after what they would reach', async () => {
  show()
  await expect.element(button('Undo')).toHaveAttribute('title', 'Nothing to undo')
  await button('Undo').click()
  expect(heard.mock.calls).toEqual([['undo']])
  api.history.next.mockResolvedValue({ undo: 'Edit category', redo: 'Write memo' })
  api.todos.add.mockResolvedValue({ id: 'one', text: 'Read', done: false, created_at: '' })
  await requests.todos.add('tea', 'Read')
  await expect
    .element(button('Undo: Edit category'))
    .toHaveAttribute('title', 'Undo: Edit category (⌘Z)')
  await expect
    .element(button('Redo: Write memo'))
    .toHaveAttribute('title', 'Redo: Write memo (⇧⌘Z)')
})

test('a folded frame is out of reach, and comes back on demand or with the top of the text', async () => {
  const tools = STANDARD_TOOLS('tea')
  show({ tools })
  await button('Tools').click()
  await expect.element(page.getByRole('menu')).toBeVisible()
  await button('Tools').element().focus()
  show({ tools, focus: true })
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
  await expect.element(button('Show controls')).toHaveFocus()
  await expect.element(button('Tools')).not.toBeInTheDocument()
  await expect.element(page.getByRole('group', { name: 'Analysis workspace' })).toBeVisible()
  await press('{Enter}')
  await expect.element(button('Tools')).toBeVisible()
  await expect.element(button('Hide controls')).toHaveAttribute('aria-expanded', 'true')
  show({ tools })
  await expect.element(button('Tools')).toHaveFocus()
  show({ tools, focus: true })
  await expect.element(button('Show controls')).toBeVisible()
  show({ tools, focus: true, hidesFrame: true })
  await expect
    .element(page.getByRole('heading', { name: 'Grounded theory' }))
    .not.toBeInTheDocument()
})

test('words that could not be saved are told and tried again while the frame is folded', async () => {
  show({ focus: true, status: 'error', onRetry: () => heard('retry') })
  await expect.element(page.getByRole('status').filter({ hasText: 'Not saved' })).toBeVisible()
  await button('Retry').click()
  expect(heard.mock.calls).toEqual([['retry']])
})

test('the tools are gone through by keyboard, and close before what is chosen begins', async () => {
  const onClick = () => heard(document.activeElement?.textContent?.trim())
  show({ tools: [{ label: 'Scope', onClick, pressed: true }, ...STANDARD_TOOLS('tea')] })
  await button('Tools').click()
  await press('{Escape}')
  await expect.element(button('Tools')).toHaveFocus()
  await press('{Enter}')
  const scope = page.getByRole('menuitemcheckbox', { name: 'Scope', checked: true })
  await expect.element(scope).toHaveFocus()
  await press('{Enter}')
  expect(heard.mock.calls).toEqual([['Tools']])
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
  await press('{Enter}')
  await expect.element(scope).toHaveFocus()
  await press('{ArrowDown}{Enter}')
  await expect.element(page.getByText('Elsewhere')).toBeVisible()
})

const keys: [what: string, around: string, keys: string, heard: string[]][] = [
  ['Ctrl+Z', '', '{Control>}z{/Control}', ['undo']],
  ['⇧⌘Z', '', '{Meta>}{Shift>}Z{/Shift}{/Meta}', ['redo']],
  ['⌥⌘Z', '', '{Meta>}{Alt>}z{/Alt}{/Meta}', []],
  ['⌘Z over a dialog', '<div role="dialog">Move</div>', '{Meta>}z{/Meta}', []],
  ['⌘Z over a question', '<div role="alertdialog">Delete?</div>', '{Meta>}z{/Meta}', []],
  [
    '⌘Z while words are coded',
    '<div role="dialog" data-rta-picker>Code</div>',
    '{Meta>}z{/Meta}',
    ['undo'],
  ],
  [
    '⌘Z in a note that is still empty',
    '<div role="dialog" data-ipa-composer="note"><textarea autofocus></textarea></div>',
    '{Meta>}z{/Meta}',
    ['undo'],
  ],
  [
    '⌘Z on a map that fills the window',
    '<div role="dialog" data-connection-map>Map</div>',
    '{Meta>}z{/Meta}',
    ['undo'],
  ],
  [
    '⌘Z with a panel put away',
    '<div role="dialog" style="visibility: hidden">Reflect</div>',
    '{Meta>}z{/Meta}',
    ['undo'],
  ],
]
for (const [what, around, pressed, expected] of keys) {
  test(`${what} means ${expected[0] ?? 'nothing'}`, async () => {
    show()
    await expect.element(button('Undo')).toBeVisible()
    document.body.insertAdjacentHTML('beforeend', around)
    await press(pressed)
    expect(heard.mock.calls.flat()).toEqual(expected)
  })
}

test('⌘Z in a field is for its words, until they were added and it is blank again', async () => {
  show()
  const memo = page.getByLabelText('Memo')
  await memo.fill('Tide')
  await press('{Control>}z{/Control}')
  await memo.fill('Tide')
  await memo.fill('')
  await press('{Control>}z{/Control}')
  expect(heard).not.toHaveBeenCalled()

  await memo.fill('Tide')
  ;(memo.element() as HTMLTextAreaElement).value = ''
  await press('{Control>}z{/Control}')
  expect(heard.mock.calls).toEqual([['undo']])
})

test('the keyboard goes on in a phase that was opened from the one before', async () => {
  const writeUp = () => show({ current: 'write', children: <textarea aria-label="Account" /> })
  const way = (
    <button type="button" onClick={writeUp}>
      Write it up
    </button>
  )
  show({ children: way })
  await button('Write it up').click()
  await expect.element(page.getByLabelText('Account')).toBeVisible()
  expect(document.activeElement).not.toBe(document.body)
  await press('{Tab}')
  await expect.element(page.getByLabelText('Account')).toHaveFocus()
})
