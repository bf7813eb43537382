import { useRef } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '../base.css'
import { useMagnetic } from './useMagnetic'

let root: Root
afterEach(() => {
  root.unmount()
  vi.restoreAllMocks()
  document.body.replaceChildren()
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

const ask = window.matchMedia.bind(window)
const pointWith = (pointer: 'fine' | 'coarse') =>
  vi
    .spyOn(window, 'matchMedia')
    .mockImplementation((query) =>
      ask(query === '(pointer: coarse)' ? (pointer === 'coarse' ? 'all' : 'not all') : query),
    )

test('a button leans towards a near pointer, and stands straight again without it', async () => {
  pointWith('fine')
  root = createRoot(document.body.appendChild(document.createElement('div')))
  root.render(<Leaning />)
  const button = page.getByRole('button', { name: 'New' })
  await expect.element(button).toBeVisible()
  const style = (button.element() as HTMLElement).style
  const lean = () => Number.parseFloat(style.getPropertyValue('--kw-dx'))
  await userEvent.hover(button, { position: { x: 55, y: 20 }, force: true })
  await expect.poll(lean).toBeCloseTo(1.5, 1)
  await userEvent.hover(button, { position: { x: 95, y: 20 }, force: true })
  await expect.poll(lean).toBeNaN()
})
