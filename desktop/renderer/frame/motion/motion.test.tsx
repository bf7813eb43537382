/*
 * Hovers a button near its centre and then out of reach, and reads the lean from the property that
 * `useMagnetic` writes in each frame.
 */
import { useRef } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { useMagnetic } from './useMagnetic'

afterEach(() => {
  vi.restoreAllMocks()
})

function Leaning() {
  const element = useRef<HTMLButtonElement>(null)
  useMagnetic(element, 70, 3)
  return (
    <button ref={element} type="button" style={{ margin: 100, width: 40, height: 40 }}>
      New
    </button>
  )
}

/**
 * Bound before the spy replaces it, so that the mock doesn't call itself.
 */
const ask = window.matchMedia.bind(window)
const pointWith = (pointer: 'fine' | 'coarse') =>
  vi
    .spyOn(window, 'matchMedia')
    .mockImplementation((query) =>
      ask(query === '(pointer: coarse)' ? (pointer === 'coarse' ? 'all' : 'not all') : query),
    )

test('a button leans towards a near pointer, and stands straight again without it', async () => {
  pointWith('fine')
  root.render(<Leaning />)
  const button = page.getByRole('button', { name: 'New' })
  await expect.element(button).toBeVisible()
  const style = (button.element() as HTMLElement).style
  const lean = () => Number.parseFloat(style.getPropertyValue('--kw-dx'))
  // About 35 px right of the centre, half the radius of 70: (1 - 0.5) * 3 = 1.5.
  await userEvent.hover(button, { position: { x: 55, y: 20 }, force: true })
  await expect.poll(lean).toBeCloseTo(1.5, 1)
  await userEvent.hover(button, { position: { x: 95, y: 20 }, force: true })
  // At 75 px the pull is 0; once the lean is under 0.05 px the property is removed, and parsing ''
  // gives NaN.
  await expect.poll(lean).toBeNaN()
})
