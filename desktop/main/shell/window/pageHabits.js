// Keeps the window from behaving like a browser. In scope is `raw`, which sends a text to the main process.

const isMac = navigator.userAgent.includes('Macintosh')
const isTop = window === top
let reloading = false

/** With Control or Command these open the browser's own pages and windows. */
const BROWSER_LETTERS = 'dehjklmnopstu'
const BROWSER_KEYS = ['F1', 'F3', 'F7', 'F12']
/** With Shift as well, or on a Mac with Option, these open the browser's tools for developers. */
const DEVELOPER_KEYS = ['KeyC', 'KeyI', 'KeyJ']

/** Hears an event after everybody else, so that the page's own use of it comes first. */
function listenLast(type, listener) {
  addEventListener(
    type,
    () => {
      removeEventListener(type, listener)
      addEventListener(type, listener)
    },
    { capture: true },
  )
}

listenLast('keydown', (event) => {
  const { key, code, shiftKey, altKey } = event
  const held = isMac ? event.metaKey : event.ctrlKey
  const letter = held && BROWSER_LETTERS.includes(key.toLowerCase())
  const tools = held && (isMac ? altKey : shiftKey) && DEVELOPER_KEYS.includes(code)
  const clearHistory = held && shiftKey && key === 'Delete'
  const taskManager = shiftKey && key === 'Escape'
  const opens = letter || tools || clearHistory || taskManager || BROWSER_KEYS.includes(key)
  if (opens) event.preventDefault()
})

// The browser's menu offers to search the web for the words that are selected.
listenLast('contextmenu', (event) => event.preventDefault())

/** A link that asks for a window of its own, by itself or by the way it was clicked, gets none. */
function refuseNewWindow(event) {
  const link = event.composedPath().find((part) => part instanceof HTMLAnchorElement)
  const { ctrlKey, metaKey, shiftKey, button } = event
  if (link && (link.target || ctrlKey || metaKey || shiftKey || button === 1))
    event.preventDefault()
}
listenLast('click', refuseNewWindow)
listenLast('auxclick', refuseNewWindow)
window.open = () => null

// Only the page itself is ever shown here. It may reload, and its own addresses after the "#" are its own affair.
navigation.addEventListener('navigate', (event) => {
  reloading = event.navigationType === 'reload'
  if (isTop && !reloading && !event.destination.sameDocument) event.preventDefault()
})

// The window stays until the main process has asked everyone who may object. It asks the page with an event that it
// makes itself, which is none of this listener's business.
function holdWindow(event) {
  if (!event.isTrusted || !isTop) return
  event.stopImmediatePropagation()
  event.preventDefault()
  raw(reloading ? '!reload' : '!close')
  reloading = false
}
addEventListener('beforeunload', holdWindow, { capture: true })
