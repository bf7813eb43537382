import type { Protocol } from 'devtools-protocol'
import { attachToPage } from '../browser/attachToPage'
import type { BrowserSession } from '../browser/BrowserSession'
import { startBrowser } from '../browser/startBrowser'
import type { MediaSource, ShellWindow, WindowOptions } from '../DesktopShell'
import { answerPageRequests } from './answerPageRequests'
import { clearCaches, clearStorage } from './clearPageData'
import { guardClosing } from './guardClosing'
import { BINDING, exchangeTexts, scriptBeforePage } from './pageMessages'
import { preparePrinting, printPageToPdf } from './printPage'
import { reloadAfterCrash } from './reloadAfterCrash'
import { bringToFront, holdSmallestSize } from './windowBounds'

/** A name that no computer has: what the window shows comes from the application alone. */
const ORIGIN = 'https://kelpwick.invalid'

export interface ChromiumWindow extends ShellWindow {
  /** Closes the window unless someone objects; answers whether it has gone. */
  requestClose(): Promise<boolean>
  /** Ends the browser without asking anyone. */
  end(): Promise<void>
}

interface WindowSurroundings {
  name: string
  dataFolder: string
  media: ReadonlyMap<string, MediaSource>
  /** True once nobody may hold the window back any more. */
  mustClose(): boolean
}

export async function openChromiumWindow(
  options: WindowOptions,
  { name, dataFolder, media, mustClose }: WindowSurroundings,
): Promise<ChromiumWindow> {
  const { title, width, height, pageFolder } = options
  const browser = await startBrowser({
    name,
    dataFolder,
    width,
    height,
    address: emptyPage(options),
  })
  const { page, targetId } = await attachToPage(browser)

  holdSmallestSize(browser.session, page, targetId, options)
  reloadAfterCrash(page)
  const guard = guardClosing(browser, page, targetId, { ...options, mustClose })
  const texts = exchangeTexts(page, {
    onText: (text, { frameId, address, reply }) =>
      options.onMessage(text, { window, topFrame: frameId === targetId, address, reply }),
    onLeave: guard.pageLeaves,
  })
  const script = scriptBeforePage(ORIGIN, options.pageScript)
  const prepared = preparePage(browser.session, page, script)
  // Whoever waits for it hears of a failure; nobody may be waiting yet.
  prepared.catch(() => {})
  answerPageRequests(page, {
    origin: ORIGIN,
    topFrame: targetId,
    pageFolder,
    title,
    media,
    prepared,
  })

  let closed = false
  const window: ChromiumWindow = {
    get closed() {
      return closed
    },
    entryAddress: `${ORIGIN}/`,
    post: (text) => texts.post(targetId, text),
    focus: () => void bringToFront(browser.session, page, targetId).catch(() => {}),
    requestClose: guard.requestClose,
    end: browser.end,
    print: preparePrinting(browser.session, page),
    printToPdf: (pdf) => printPageToPdf(page, pdf),
    clearCaches: () => clearCaches(page, ORIGIN),
    clearStorage: () => clearStorage(page, ORIGIN),
  }
  browser.ended.then(() => {
    closed = true
    options.onClosed()
  })
  page.tell('Page.navigate', { url: window.entryAddress })
  return window
}

/** What the window shows while the page is on its way. */
function emptyPage({ title, backgroundColor }: WindowOptions): string {
  const html = `<title>${title}</title><body bgcolor="${backgroundColor}">`
  return `data:text/html;charset=utf-8,${encodeURIComponent(html)}`
}

/** Settles when the next document will run the script. */
async function preparePage(browser: BrowserSession, page: BrowserSession, source: string) {
  // Copying is all that the page may do beside: a permission that isn't named is refused.
  const permissions: Protocol.Browser.PermissionType[] = ['clipboardSanitizedWrite']
  browser.tell('Browser.grantPermissions', { origin: ORIGIN, permissions })
  // The way back must not lead to the empty page.
  page.on('Page.frameNavigated', () => page.tell('Page.resetNavigationHistory'))
  page.tell('Page.enable')
  page.tell('Runtime.enable')
  page.tell('Runtime.addBinding', { name: BINDING })
  await page.ask('Page.addScriptToEvaluateOnNewDocument', { source })
}
