import type {} from '@vitest/browser-playwright'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { cdp, userEvent } from 'vitest/browser'
import { saveAppearance } from './appearance'
import { startFollowingTheLight } from './followTheLight'
import { applyAppearance } from './paintAppearance'

const follow = { when: 'follow-system', room: 'tide', contrast: 'standard' } as const
const palette = () => document.documentElement.dataset.palette

async function systemTurns(value: 'light' | 'dark') {
  const system = matchMedia('(prefers-color-scheme: dark)')
  const turned = new Promise((heard) => system.addEventListener('change', heard, { once: true }))
  const features = [{ name: 'prefers-color-scheme', value }]
  if (system.matches === (value === 'dark')) return
  await cdp().send('Emulation.setEmulatedMedia', { features })
  await turned
}

beforeEach(async () => {
  vi.useRealTimers()
  await systemTurns('light')
  saveAppearance(follow)
  applyAppearance(follow)
  startFollowingTheLight()
  await userEvent.keyboard('a')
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
    expect(palette()).toBe('tide')
    arrives()
    await expect.poll(palette).toBe('tide-night')
    history.replaceState(null, '', '#')
  })
}

test('night comes at once after half a minute without a key', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 31_000 })
  await systemTurns('dark')
  await expect.poll(palette).toBe('tide-night')
})
