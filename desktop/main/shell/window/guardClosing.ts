import type { BrowserSession } from '../browser/BrowserSession'
import type { Browser } from '../browser/startBrowser'
import type { WindowOptions } from '../DesktopShell'

interface ClosingQuestions extends Pick<WindowOptions, 'mayClose' | 'mayDiscardPage'> {
  /** True once nobody may hold the window back any more. */
  mustClose(): boolean
}

interface ClosingGuard {
  /** Closes the window unless someone objects; answers whether it has gone. */
  requestClose(): Promise<boolean>
  /** The page was about to be unloaded, which its own script has prevented. */
  pageLeaves(how: 'reload' | 'close'): void
}

/** Milliseconds that a page has for an answer: after them it has something to lose. */
const PATIENCE = 3000

/** Asks the page's own guards, as the browser does before it unloads a page. */
const DOES_PAGE_REFUSE = `(() => {
  const event = document.createEvent('BeforeUnloadEvent')
  event.initEvent('beforeunload', false, true)
  dispatchEvent(event)
  return event.defaultPrevented || event.returnValue !== ''
})()`

/** The page adds to a list what it is still writing. Once all of it has ended, this says whether any could not be written. */
const FAILS_TO_FINISH = `(() => {
  const writes = []
  dispatchEvent(new CustomEvent('lastwrites', { detail: writes }))
  const failed = ({ status, value }) => status === 'rejected' || value === false
  return Promise.allSettled(writes).then((ends) => ends.some(failed))
})()`

/** The page can lead to what would have been lost. */
const GO_ON = `dispatchEvent(new Event('keepwriting'))`

/** A browser that is ended says goodbye to no page, and this is where pages keep what somebody did last. */
const LEAVE_PAGE = `dispatchEvent(new PageTransitionEvent('pagehide'))`

/**
 * Keeps the window until everyone who may object has been asked. Every unloading is refused at first, because the
 * browser waits for no answer but its own; what has been agreed to is then done from here.
 */
export function guardClosing(
  browser: Browser,
  page: BrowserSession,
  topFrame: string,
  { mustClose, mayClose, mayDiscardPage }: ClosingQuestions,
): ClosingGuard {
  /** Where the browser is taking the page, if it isn't closing it. */
  let destination: 'same page' | 'elsewhere' | undefined
  let reloading = false
  let closing: Promise<boolean> | undefined
  let asksToReload = false

  page.on('Page.frameStartedNavigating', ({ frameId, navigationType }) => {
    if (frameId !== topFrame || /same/i.test(navigationType)) return
    destination = navigationType.startsWith('reload') ? 'same page' : 'elsewhere'
  })
  page.on('Page.frameNavigated', ({ frame }) => {
    if (frame.id !== topFrame) return
    destination = undefined
    reloading = false
    // The browser lets a page object only after a click or a key; this counts as one.
    page.tell('Runtime.evaluate', { expression: '0', userGesture: true })
  })
  page.on('Page.javascriptDialogOpening', ({ type }) => {
    if (type === 'beforeunload') page.tell('Page.handleJavaScriptDialog', { accept: reloading })
  })

  const mayUnload = async () => {
    const isHeld =
      (await isTrueOf(page, DOES_PAGE_REFUSE)) || (await isTrueOf(page, FAILS_TO_FINISH))
    if (!isHeld) return true
    const mayDiscard = await mayDiscardPage()
    // Only what can't be written is discarded.
    await isTrueOf(page, mayDiscard ? FAILS_TO_FINISH : GO_ON)
    return mayDiscard
  }

  const close = async () => {
    const agreed = mustClose() || ((await mayClose()) && (await mayUnload()))
    // The application may have had to end while a question was still open.
    if (!agreed && !mustClose()) return false
    await isTrueOf(page, LEAVE_PAGE)
    await browser.end()
    return true
  }
  const reload = async () => {
    if (!(await mayUnload())) return
    reloading = true
    page.tell('Page.reload')
  }
  const requestClose = () => {
    closing ??= close()
      .catch(keepAfterFailure)
      .finally(() => {
        closing = undefined
      })
    return closing
  }
  return {
    requestClose,
    pageLeaves(how) {
      const target = how === 'reload' ? 'same page' : destination
      destination = undefined
      if (reloading || target === 'elsewhere') return
      if (target !== 'same page') return void requestClose()
      if (asksToReload) return
      asksToReload = true
      reload()
        .catch(keepAfterFailure)
        .finally(() => {
          asksToReload = false
        })
    },
  }
}

/** Also of a page that fails, or doesn't answer in time. */
async function isTrueOf(page: BrowserSession, expression: string): Promise<boolean> {
  const answer = page.ask('Runtime.evaluate', { expression, awaitPromise: true }).then(
    ({ result }) => result.value !== false,
    () => false,
  )
  const late = new Promise<true>((resolve) => setTimeout(resolve, PATIENCE, true).unref())
  return Promise.race([answer, late])
}

function keepAfterFailure(error: unknown): false {
  console.error('[kelpwick] The window stays open, because nobody could be asked:', error)
  return false
}
