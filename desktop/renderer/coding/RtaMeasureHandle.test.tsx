/*
 * Puts the handle beside a centred paragraph in a browser page and drives it with pointer events
 * and keys. The paragraph's rendered width is what gets checked, so the test sees the property
 * written during a drag as well as the state kept after a release. The steps build on each other:
 * each starts from the measure that the one before it left.
 */
import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { RtaMeasureHandle } from './RtaMeasureHandle'

function Text() {
  const body = useRef<HTMLDivElement>(null)
  const area = useRef<HTMLDivElement>(null)
  const [measure, setMeasure] = useState(33)
  const style = { '--rta-measure': `${measure}rem`, position: 'relative' } as object
  return (
    <div ref={body} style={style}>
      <div ref={area} style={{ width: 1100, height: 200 }}>
        <p data-source-segment="" style={{ width: 'var(--rta-measure)', margin: 'auto' }}>
          Mm.
        </p>
      </div>
      <RtaMeasureHandle
        root={body}
        scroll={area}
        measure={measure}
        scale={1}
        layout={String(measure)}
        onChange={setMeasure}
      />
    </div>
  )
}

const handle = page.getByRole('separator', { name: 'Transcript width' })
const width = () => (page.getByText('Mm.').element() as HTMLElement).offsetWidth / 16

/** Presses the handle and moves it by so many pixels. */
function drag(pixels: number) {
  const element = handle.element()
  // No real pointer is down during dispatched events, so the browser's own method would throw
  // here.
  element.setPointerCapture = () => undefined
  const send = (type: string, clientX: number) =>
    flushSync(() => element.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true })))
  send('pointerdown', 200)
  send('pointermove', 200 + pixels)
  // Left to the caller, so that a drag can be looked at, or given up, halfway.
  return () => send('pointerup', 200 + pixels)
}

test('the text is as wide as its edge was dragged, or as before when that was given up', async () => {
  flushSync(() => root.render(<Text />))
  await expect.element(handle).toBeInTheDocument()
  const release = drag(32)
  // The text is centred, so 32 pixels at one edge take 64 from its width: 33 − 4 = 29 rem.
  expect(width()).toBe(29)
  release()
  await expect.element(handle).toHaveAttribute('aria-valuenow', '29')
  // Not released: the width shows 33 while the state is still 29, which Escape brings back.
  drag(-32)
  expect(width()).toBe(33)
  await userEvent.keyboard('{Escape}')
  expect(width()).toBe(29)
  // With Shift an arrow key counts 4 and without it 1: 29 + 4 + 1 = 34.
  await userEvent.keyboard('{Shift>}{ArrowLeft}{/Shift}{ArrowLeft}')
  await expect.poll(width).toBe(34)
})
