/*
 * Checks the undo notice in a real browser: that it undoes one step once, hands focus on when it
 * or its button goes, refuses when the history has moved on, and leaves after its time. The
 * history calls are mocked, and heard records when the notice asks to be taken away.
 */
import { act } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../testing/api'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { UndoNotice } from './UndoNotice'

const { history } = api

const heard = vi.fn()
const button = (name: string) => page.getByRole('button', { name, exact: true })

// Runs after a failed test too, so that faked timers don't stall the polling in the next one.
afterEach(() => {
  vi.useRealTimers()
})

const notice = () =>
  root.render(<UndoNotice projectId="tea" text="Deleted." onDone={() => heard('done')} />)

test('undoes the change it speaks of, once, however often it is pressed', async () => {
  history.next.mockResolvedValue({ undo: 'Delete theme', undoId: 'deleted', redo: null })
  history.undo.mockResolvedValue({ label: 'Delete theme', files: [] })
  notice()
  // Both presses land on the button, yet one undo may be sent, carrying the step id read when the
  // notice appeared.
  await button('Undo').dblClick()
  await expect.poll(() => heard.mock.calls).toEqual([['done']])
  expect(history.undo.mock.calls).toEqual([['tea', 'deleted']])
})

test('gives the focus back to where it came from', async () => {
  const before = document.body.appendChild(document.createElement('button'))
  notice()
  before.focus()
  // Going backwards from the button behind the notice enters it at its last control. That move
  // tells the notice where the focus came from.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  await expect.element(button('Dismiss this message')).toHaveFocus()
  root.render(null)
  await expect.element(before).toHaveFocus()
})

test('undoes nothing when something else has changed since', async () => {
  history.next.mockResolvedValue({ undo: 'Delete theme', undoId: 'deleted', redo: null })
  // As the main process answers when another step is the next.
  history.undo.mockResolvedValue(null)
  notice()
  await button('Undo').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('Something else has changed')
  // The Undo button that was pressed disappears, so the focus has to move to the button that
  // remains.
  await expect.element(button('Dismiss this message')).toHaveFocus()
})

test('goes nine seconds after the pointer has left it', async () => {
  // The real pointer still rests where the last test pressed, and would hold the notice.
  const corner = document.body.appendChild(document.createElement('div'))
  corner.style.cssText = 'position: fixed; right: 0; bottom: 0; width: 9px; height: 9px'
  await userEvent.hover(corner)
  // React expects this flag wherever act is used; it is taken away again at the end.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
  // Just these two are faked, leaving promises and other scheduling to run as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await act(async () => notice())
  const status = page.getByRole('status').element()
  const point = (type: string) =>
    act(async () => status.dispatchEvent(new PointerEvent(type, { bubbles: true })))
  // React derives its enter and leave events from pointerover and pointerout, so these are the
  // ones to dispatch.
  await point('pointerover')
  vi.advanceTimersByTime(20_000)
  await point('pointerout')
  // One millisecond short of the nine seconds, counted from the pointer leaving; the 20 seconds
  // under the pointer must not count.
  vi.advanceTimersByTime(8_999)
  expect(heard).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(heard.mock.calls).toEqual([['done']])
  vi.unstubAllGlobals()
})
