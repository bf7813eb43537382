import { expect, test, vi } from 'vitest'
import { whenMoved } from './whenMoved'

test('nothing is measured again and again while an element on a scaled map stands still', async () => {
  document.body.innerHTML =
    '<div style="scale: 1.237; margin: 220.2px"><button style="margin: 7.7px">Sea</button></div>'
  const button = document.querySelector('button') as HTMLElement
  const measure = vi.spyOn(button, 'getBoundingClientRect')
  const moved = vi.fn()
  const stop = whenMoved(button, moved)
  for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame)
  expect(measure.mock.calls.length).toBeLessThan(4)
  document.body.style.paddingTop = '30px'
  await expect.poll(() => moved.mock.calls.length).toBeGreaterThan(0)
  stop()
  document.body.removeAttribute('style')
})
