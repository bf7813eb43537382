/*
 * Checks what the garden costs to draw: when it asks for animation frames, and what a passing
 * second repaints. The garden is rendered in a box of fixed size at a chosen height on the page,
 * and calls to browser functions are counted by spies. Reduced motion is switched through the
 * browser's own protocol and set back before each test.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { PixelWorld } from './PixelWorld'

const setMotion = (value: '' | 'reduce') =>
  cdp().send('Emulation.setEmulatedMedia', {
    features: [{ name: 'prefers-reduced-motion', value }],
  })
beforeEach(() => setMotion(''))
afterAll(() => setMotion(''))

const bee = () => document.querySelector<HTMLElement>('[data-pose]')
/**
 * Bound to the real function before any spy is set, so the frames the tests wait for are not
 * counted as the world's.
 */
const ask = window.requestAnimationFrame.bind(window)
const frame = () => new Promise((resolve) => ask(resolve))

async function show(phase: 'idle' | 'running' | 'paused', { remainingSeconds = 90, top = 0 } = {}) {
  root.render(
    <div style={{ position: 'absolute', top, width: 850, height: 327 }}>
      <PixelWorld phase={phase} fraction={0.5} remainingSeconds={remainingSeconds} />
    </div>,
  )
  await expect.poll(bee).not.toBeNull()
  // A few frames let the measuring and the first painting pass before anything is counted.
  for (let i = 0; i < 5; i++) await frame()
}

/** Frames that the world asks for while the screen shows ten. */
async function framesAsked(): Promise<number> {
  const asked = vi.spyOn(window, 'requestAnimationFrame')
  for (let i = 0; i < 10; i++) await frame()
  const { length } = asked.mock.calls
  asked.mockRestore()
  return length
}

test('frames are asked for only while the bee flies and can be seen', async () => {
  await show('idle')
  expect(await framesAsked()).toBe(0)
  await show('running')
  expect(await framesAsked()).toBeGreaterThan(5)
  // The box is 327 px high, so 127 px of it still show and the bee must keep flying.
  await show('running', { top: -200 })
  expect(await framesAsked()).toBeGreaterThan(5)
  await show('paused')
  expect(await framesAsked()).toBe(0)
  await show('running', { top: 5000 })
  expect(await framesAsked()).toBe(0)
})

test('with less motion the bee rests at the first flower', async () => {
  await setMotion('reduce')
  await show('running')
  expect(await framesAsked()).toBe(0)
  expect(bee()?.dataset.pose).toBe('bee')
  // The text stops inside the second number, which leaves its further digits open.
  expect(bee()?.style.transform).toContain('translate(91px, 21')
})

test('a second paints the face of the sign alone', async () => {
  await show('running', { remainingSeconds: 90 })
  const painted = vi.spyOn(CanvasRenderingContext2D.prototype, 'clearRect')
  await show('running', { remainingSeconds: 89 })
  // A single call, the size of the sign's face: backdrop and hive were left alone.
  expect(painted.mock.calls).toEqual([[0, 0, 120, 25]])
  painted.mockRestore()
})
