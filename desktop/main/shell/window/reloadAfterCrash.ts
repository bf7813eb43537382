import type { BrowserSession } from '../browser/BrowserSession'

/** Milliseconds: a page that crashes again and again leaves the computer to the researcher in between. */
const REST = 5000

/** Brings a crashed page back where it was. */
export function reloadAfterCrash(page: BrowserSession): void {
  let earliest = 0
  page.on('Inspector.targetCrashed', () => {
    const wait = Math.max(0, earliest - Date.now())
    earliest = Date.now() + wait + REST
    setTimeout(() => page.tell('Page.reload'), wait).unref()
  })
  page.tell('Inspector.enable')
}
