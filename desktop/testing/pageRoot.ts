import { flushSync } from 'react-dom'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, vi } from 'vitest'

/** Where a test draws its part of the page. For the next one the page is empty, and every mock as it was made. */
export let root: Root

/** Takes away what is drawn, for a test that then begins afresh. */
export const clearPage = () => flushSync(() => root.render(null))

beforeEach(() => {
  root = createRoot(document.body.appendChild(document.createElement('div')))
})

afterEach(() => {
  root.unmount()
  vi.resetAllMocks()
  document.body.replaceChildren()
})
