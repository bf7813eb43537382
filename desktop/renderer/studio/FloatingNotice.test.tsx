import { act } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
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
