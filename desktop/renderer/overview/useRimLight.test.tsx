/*
 * Moves a real pointer over and below a button of 100 by 100 pixels and reads the three `--rim`
 * properties that the hook writes on it.
 */
import { useRef } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { useRimLight } from './useRimLight'

function Card() {
  const card = useRef<HTMLButtonElement>(null)
  useRimLight(card)
  return (
    <button ref={card} type="button" style={{ margin: 200, border: 0, width: 100, height: 100 }}>
      Continue
    </button>
  )
}

test('the rim is lit near the pointer, and no frame is asked for once it has settled', async () => {
  root.render(<Card />)
  const card = page.getByRole('button')
  await expect.element(card).toBeVisible()
  const { style } = card.element() as HTMLElement
  const rim = () => ['a', 'x', 'y'].map((name) => style.getPropertyValue(`--rim-${name}`))
  await userEvent.hover(card, { position: { x: 20, y: 30 } })
  await expect.poll(rim).toEqual(['1.000', '20px', '30px'])

  // Both points lie within the button, so the strength stays at 1 and the place alone changes,
  // which is written without a frame.
  const frames = vi.spyOn(window, 'requestAnimationFrame')
  await userEvent.hover(card, { position: { x: 60, y: 70 } })
  await expect.poll(rim).toEqual(['1.000', '60px', '70px'])
  expect(frames).not.toHaveBeenCalled()
  frames.mockRestore()

  // This is 70 pixels below the edge, half the default reach of 140: 1 - 70 / 140 = 0.5. The next
  // point is 170 away, beyond the reach.
  await userEvent.hover(card, { position: { x: 60, y: 170 }, force: true })
  await expect.poll(rim).toEqual(['0.500', '60px', '170px'])
  await userEvent.hover(card, { position: { x: 60, y: 270 }, force: true })
  await expect.poll(() => rim()[0]).toBe('0.000')
})
