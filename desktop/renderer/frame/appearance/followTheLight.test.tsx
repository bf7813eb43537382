/*
 * Turns the emulated system theme in a real browser and checks when the page follows. The
 * listeners are started once and stay for all tests, so each test begins by resetting the look and
 * pressing a key, which makes the user count as busy.
 */
import type {} from '@vitest/browser-playwright'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { cdp, userEvent } from 'vitest/browser'
import { saveAppearance } from './appearance'
import { startFollowingTheLight } from './followTheLight'
import { applyAppearance } from './paintAppearance'

const follow = { when: 'follow-system', room: 'tide', contrast: 'standard' } as const
const palette = () => document.documentElement.dataset.palette

/** What the page was last told: a look that fades in is painted later. */
let announced = ''
// Sent as soon as a change is decided, before a fading look is painted. If this still says 'tide',
// no change is even on its way.
addEventListener('kw-appearance-change', ({ detail }) => {
  announced = detail.palette
})
/** What happens once a minute. */
let lookAgain = () => {}

/**
 * The listener is in place before the emulation changes, so the event cannot be missed. If the
 * system already has the value, no event would come and the wait would never end, hence the early
 * return.
 */
async function systemTurns(value: 'light' | 'dark') {
  const system = matchMedia('(prefers-color-scheme: dark)')
  const turned = new Promise((heard) => system.addEventListener('change', heard, { once: true }))
  const features = [{ name: 'prefers-color-scheme', value }]
  if (system.matches === (value === 'dark')) return
  await cdp().send('Emulation.setEmulatedMedia', { features })
  await turned
}

// The real clock comes back before the key press; otherwise the press could be stamped 31 seconds
// ahead.
beforeEach(async () => {
  vi.useRealTimers()
  await systemTurns('light')
  saveAppearance(follow)
  applyAppearance(follow)
  await userEvent.keyboard('a')
})

// The spy must be there before the start, to catch the callback of the minute check, which tests
// then run by hand.
beforeAll(() => {
  const intervals = vi.spyOn(window, 'setInterval')
  startFollowingTheLight()
  lookAgain = intervals.mock.lastCall?.[0] as () => void
})

afterAll(async () => {
  vi.useRealTimers()
  await systemTurns('light')
  localStorage.clear()
})

const quietMoments: [moment: string, arrives: () => void][] = [
  ['the window gets the focus', () => dispatchEvent(new Event('focus'))],
  ['another screen opens', () => history.pushState(null, '', '#/projects')],
]
for (const [moment, arrives] of quietMoments) {
  test(`night waits while someone types, until ${moment}`, async () => {
    await systemTurns('dark')
    expect(announced).toBe('tide')
    arrives()
    await expect.poll(palette).toBe('tide-night')
    history.replaceState(null, '', '#')
  })
}

// 31 seconds is just over the 30 that count as rest. Only `Date` is faked, so polling and frames
// go on as usual.
test('night comes at once after half a minute without a key', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 31_000 })
  await systemTurns('dark')
  await expect.poll(palette).toBe('tide-night')
})

test('night that had to wait comes within a minute of the last words', async () => {
  await systemTurns('dark')
  lookAgain()
  expect(announced).toBe('tide')
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 31_000 })
  lookAgain()
  await expect.poll(palette).toBe('tide-night')
})

// A hidden page is painted without a fade, within the event itself, so the palette can be read
// without polling.
test('a window that nobody sees changes at once', async () => {
  await systemTurns('dark')
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(palette()).toBe('tide-night')
  visibility.mockRestore()
})
