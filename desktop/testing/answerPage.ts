import { api } from './api'

// In the application the bridge puts it there before any script of the page runs.
Object.defineProperty(globalThis, 'kelpwick', { value: api })

// Other tests have used the same browser, and what they kept there would open a studio elsewhere.
localStorage.clear()
sessionStorage.clear()

// The browser gives the window the focus at any moment, which reads again what a test wants refused.
addEventListener('focus', whileNobodyLooks, true)
function whileNobodyLooks(event: FocusEvent): void {
  if (event.isTrusted && event.target === window) event.stopImmediatePropagation()
}
