import { flushSync } from 'react-dom'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, vi } from 'vitest'

/**
 * Where a test draws its part of the page: at once, and with its effects, as a busy computer would have them later. For
 * the next one the page is empty, and every mock as it was made.
 */
export let root: Root

/** Takes away what is drawn, for a test that then begins afresh. What was read for it is let go in the next breath. */
export const clearPage = async () => root.render(null)

beforeEach(() => {
  const place = createRoot(document.body.appendChild(document.createElement('div')))
  root = {
    render: (children) => flushSync(() => place.render(children)),
    unmount: () => place.unmount(),
  }
})

afterEach(() => {
  root.unmount()
  vi.resetAllMocks()
  document.body.replaceChildren()
})
