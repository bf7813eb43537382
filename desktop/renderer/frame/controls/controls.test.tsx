import { act } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { ColorDot } from './ColorDot'
import { NameField } from './NameField'
import { TopControl } from './TopControl'
import { UndoNotice } from './UndoNotice'

const { history } = api

const heard = vi.fn()
const button = (name: string) => page.getByRole('button', { name, exact: true })

afterEach(() => {
  vi.useRealTimers()
})

const notice = () =>
  root.render(
    <UndoNotice
      projectId="tea"
      text="Deleted."
      onUndone={() => heard('undone')}
      onDone={() => heard('done')}
    />,
  )

test('undoes the change it speaks of, once, however often it is pressed', async () => {
  history.next.mockResolvedValue({ undo: 'Delete theme', redo: null })
  history.undo.mockResolvedValue(null)
  notice()
  await button('Undo').dblClick()
  await expect.poll(() => heard.mock.calls).toEqual([['undone'], ['done']])
  expect(history.undo).toHaveBeenCalledTimes(1)
})

test('gives the focus back to where it came from', async () => {
  const before = document.body.appendChild(document.createElement('button'))
  notice()
  before.focus()
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  await expect.element(button('Dismiss this message')).toHaveFocus()
  root.render(null)
  await expect.element(before).toHaveFocus()
})

test('undoes nothing when something else has changed since', async () => {
  history.next.mockResolvedValueOnce({ undo: 'Delete theme', redo: null })
  history.next.mockResolvedValue({ undo: 'Rename theme', redo: null })
  notice()
  await button('Undo').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('Something else has changed')
  await expect.element(button('Dismiss this message')).toHaveFocus()
  expect(history.undo).not.toHaveBeenCalled()
})

test('goes nine seconds after the pointer has left it', async () => {
  // The real pointer still rests where the last test pressed, and would hold the notice.
  const corner = document.body.appendChild(document.createElement('div'))
  corner.style.cssText = 'position: fixed; right: 0; bottom: 0; width: 9px; height: 9px'
  await userEvent.hover(corner)
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await act(async () => notice())
  const status = page.getByRole('status').element()
  const point = (type: string) =>
    act(async () => status.dispatchEvent(new PointerEvent(type, { bubbles: true })))
  await point('pointerover')
  vi.advanceTimersByTime(20_000)
  await point('pointerout')
  vi.advanceTimersByTime(8_999)
  expect(heard).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(heard.mock.calls).toEqual([['done']])
  vi.unstubAllGlobals()
})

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
  list.element().scrollTop = 90
  await expect.element(button('↑ Top')).not.toBeInTheDocument()
  list.element().scrollTop = 91
  await button('↑ Top').click()
  await expect.poll(() => list.element().scrollTop).toBe(0)
  await expect.element(list).toHaveFocus()
})

test('names that begin with what was typed are offered first, then those with such a word', async () => {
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
