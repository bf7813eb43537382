/*
 * Runs the blob in a real browser inside a small bar with four phase buttons, and reads its state
 * through a handle on the drawn svg element. Both tests let the frame count come to a stop before
 * they compare places, so a blob still drifting can't decide the result. One covers ordinary
 * motion, the other a page where less motion is asked for.
 */
import { useRef, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import type { BlobScene } from './BlobScene'
import { PhysicsNavBlob } from './PhysicsNavBlob'

const PHASES = ['Read', 'Organise', 'Explore', 'Write']

function PhaseBar() {
  const [active, setActive] = useState(0)
  const bar = useRef<HTMLElement>(null)
  return (
    <nav ref={bar} style={{ position: 'relative', display: 'flex', gap: 24, width: 480 }}>
      <PhysicsNavBlob bar={bar} activeIndex={active} phaseCount={PHASES.length} />
      {PHASES.map((phase, i) => (
        <button key={phase} type="button" onClick={() => setActive(i)}>
          {phase}
        </button>
      ))}
    </nav>
  )
}

type Handle = { get: () => ReturnType<BlobScene['read']> & { frames: number } }

const blob = () =>
  (document.querySelector('nav > svg') as unknown as { __kwBlob: Handle }).__kwBlob.get()
const button = (name: string) => page.getByRole('button', { name })

/** The blob once no more frames are asked for. */
async function atRest() {
  // No frame count is negative, so the first look fails and two looks, 100 milliseconds apart,
  // have to agree.
  let frames = -1
  const look = () => {
    const before = frames
    frames = blob().frames
    expect(frames).toBe(before)
  }
  await vi.waitFor(look, { interval: 100, timeout: 20_000 })
  return blob()
}

beforeEach(async () => {
  await userEvent.unhover(document.body)
})

test('the blob makes way, and no frame is drawn once nothing moves', async () => {
  root.render(<PhaseBar />)
  await expect.element(button('Write')).toBeVisible()
  const home = (await atRest()).x
  // The pointer stays there, and so does the blob in the end.
  await userEvent.hover(button('Organise'), { position: { x: 2, y: 10 } })
  const aside = (await atRest()).x
  expect(Math.abs(aside - home)).toBeGreaterThan(10)
  await userEvent.click(button('Write'))
  // The sweep has to be planned before the wait for rest, or the quiet before it could pass for
  // its end.
  await vi.waitFor(() => expect(blob().debug.lastIntent).toBe(true))
  expect((await atRest()).pill).toBeNull()
})

test('with less motion it only keeps its place', async () => {
  // Stands in before the render, because the preference is read once, when the bar begins to be
  // followed.
  const still = { matches: true, addEventListener: vi.fn(), removeEventListener: vi.fn() }
  vi.spyOn(window, 'matchMedia').mockReturnValue(still as unknown as MediaQueryList)
  root.render(<PhaseBar />)
  await expect.element(button('Write')).toBeVisible()
  const { x } = blob()
  await userEvent.click(button('Organise'))
  // Without motion no click is listened for, so the phase change finds no recent one and
  // lastIntent stays false.
  expect(await atRest()).toMatchObject({ x, frames: 0, debug: { lastIntent: false } })
})
