/*
 * Checks the waiting times of the three pointer hooks to the millisecond, each through a tiny
 * component that shows or reports what its hook decides. Timers are faked, so `pass` moves time on
 * by hand while `pointAt` sends window-wide pointer moves. Each wait is tested one millisecond
 * short and then exactly full. Callbacks report to the shared `heard`, and drawn states are read
 * from the text.
 */
import { act, type ReactNode, useRef } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { root } from '../../testing/pageRoot'
import { useEdgePointer } from './useEdgePointer'
import { usePointerConceal } from './usePointerConceal'
import { useRailIntent } from './useRailIntent'

const heard = vi.fn()
/**
 * Taken before the spy is set, so that the mock can ask the real function without calling itself.
 */
const ask = window.matchMedia.bind(window)
let hovers: boolean

beforeEach(() => {
  hovers = true
  // Swaps the hover condition for a query that never or always matches; the answer is still a real
  // MediaQueryList. A test that wants a touch device sets `hovers` before it renders, since the
  // hook asks on mounting.
  vi.spyOn(window, 'matchMedia').mockImplementation((query) =>
    ask(query.replace('(hover: none)', hovers ? 'not all' : 'all')),
  )
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
  // Only the timeouts that the delays use are faked; other clocks and event time stamps stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

const show = (screen: ReactNode) => act(async () => root.render(screen))
const pass = (milliseconds: number) => act(async () => vi.advanceTimersByTime(milliseconds))
const pointAt = (clientX: number, buttons = 0) =>
  act(async () => dispatchEvent(new PointerEvent('pointermove', { clientX, clientY: 50, buttons })))

function Edge() {
  // A fixed gutter of 28 pixels stands for the free space, so a pointer at 20 is near and one at
  // 63 isn't.
  const near = useEdgePointer({ side: 'left', measure: () => 28, reveal: () => heard('reveal') })
  return <p id="tab">{near ? 'drawn' : 'away'}</p>
}
const tab = () => document.getElementById('tab')?.textContent

test('the edge brings back what was put away after a rest, but not to a hand that is busy', async () => {
  await show(<Edge />)
  await pointAt(4)
  await pass(200)
  // A second move within the strip doesn't start the wait again: 200 + 49 is one short of 250, and
  // the next millisecond reveals.
  await pointAt(2)
  await pass(49)
  expect(heard).not.toHaveBeenCalled()
  await pass(1)
  expect(heard).toHaveBeenCalledOnce()

  // A pressed button stops the wait, and so does the open menu below; the count stays at the one
  // earlier call.
  await pointAt(4, 1)
  await pass(1000)
  await show(
    <>
      <Edge />
      <div role="menu">Menu</div>
    </>,
  )
  await pointAt(4)
  await pass(1000)
  expect(heard).toHaveBeenCalledOnce()
})

test('the tab is drawn for a pointer that settles beside the column, until it has gone well away', async () => {
  await show(<Edge />)
  await pointAt(20)
  await pass(139)
  expect(tab()).toBe('away')
  await pass(1)
  expect(tab()).toBe('drawn')
  // 63 is beyond the gutter but under the limit of 64, so a drawn tab stays; at 64 it goes at
  // once, without a delay.
  await pointAt(63)
  expect(tab()).toBe('drawn')
  await pointAt(64)
  expect(tab()).toBe('away')
})

test('where nothing hovers the tab stays, and the edge does nothing by itself', async () => {
  hovers = false
  await show(<Edge />)
  await pointAt(400)
  await pointAt(4)
  await pass(1000)
  expect(tab()).toBe('drawn')
  expect(heard).not.toHaveBeenCalled()
})

function Panel() {
  const panel = useRef<HTMLDivElement>(null)
  // The panel ends at 200 and has a margin of 14, so a pointer at 400 is away from it.
  usePointerConceal(panel, true, () => heard('conceal'))
  return (
    <div ref={panel} style={{ position: 'fixed', inset: '0 auto auto 0', width: 200, height: 200 }}>
      <input />
    </div>
  )
}

test('a panel goes when the pointer has been away for a while, but never from under someone who types', async () => {
  await show(<Panel />)
  const field = document.querySelector('input')
  await act(async () => field?.focus())
  await pointAt(400)
  await pass(5000)
  expect(heard).not.toHaveBeenCalled()
  await act(async () => field?.blur())
  // Losing the focus first sets a timer of zero, because the next element has the focus only after
  // the event. Running it here starts the 450 milliseconds that follow.
  await pass(0)
  await pass(449)
  expect(heard).not.toHaveBeenCalled()
  await pass(1)
  expect(heard).toHaveBeenCalledOnce()
})

function Rail() {
  const { warm, onEnter, onLeave } = useRailIntent()
  // The browser's own pointer may rest here, and would enter too, once the page is drawn.
  return (
    <nav style={{ pointerEvents: 'none' }} onPointerEnter={onEnter} onPointerLeave={onLeave}>
      {warm ? 'warm' : 'cold'}
    </nav>
  )
}

test('the rail says its names once the pointer has settled, and for a moment after', async () => {
  await show(<Rail />)
  const rail = document.querySelector('nav') as HTMLElement
  // React derives enter and leave from the bubbling over and out events, so those are what is
  // sent.
  const point = (type: string) =>
    act(async () => rail.dispatchEvent(new PointerEvent(type, { bubbles: true })))
  await point('pointerover')
  await pass(139)
  expect(rail.textContent).toBe('cold')
  await pass(1)
  expect(rail.textContent).toBe('warm')
  await point('pointerout')
  await pass(149)
  expect(rail.textContent).toBe('warm')
  await pass(1)
  expect(rail.textContent).toBe('cold')
})
