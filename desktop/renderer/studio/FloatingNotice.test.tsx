import { act, type ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { FloatingNotice } from './FloatingNotice'

const heard = vi.fn()

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a notice goes eight seconds after either hand has let it go, whatever the other does', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const action = { label: 'Undo', onClick: heard }
  await act(async () =>
    root.render(<FloatingNotice text="Moved." action={action} onDismiss={() => heard('gone')} />),
  )
  const point = (type: string) =>
    act(async () =>
      page
        .getByRole('status')
        .element()
        .dispatchEvent(new PointerEvent(type, { bubbles: true })),
    )
  await point('pointerover')
  await act(async () => page.getByRole('button', { name: 'Undo' }).element().focus())
  await act(async () => vi.advanceTimersByTime(20_000))
  await point('pointerout')
  await act(async () => vi.advanceTimersByTime(7_999))
  expect(heard).not.toHaveBeenCalled()
  await act(async () => vi.advanceTimersByTime(1))
  expect(heard.mock.calls).toEqual([['gone']])
})

test('the focus goes back to where it came from, if nothing had it when the notice came', async () => {
  const show = (notice: ReactNode) =>
    root.render(
      <main>
        <button type="button">New theme</button>
        {notice}
      </main>,
    )
  show(
    <FloatingNotice text="Theme deleted." action={{ label: 'Undo', onClick: () => show(null) }} />,
  )
  for (const name of ['New theme', 'Undo']) {
    ;(page.getByRole('button', { name }).element() as HTMLElement).focus()
  }
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('button', { name: 'New theme' })).toHaveFocus()
})
