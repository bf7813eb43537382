import type { BrowserSession } from './BrowserSession'
import type { Browser } from './startBrowser'

interface AttachedPage {
  page: BrowserSession
  /** Names the page to the browser, and is its top frame's id too. */
  targetId: string
}

/** The browser shows its print dialog as a page, too. */
export const isPrintDialog = (address: string) => /^\w+:\/\/print\//.test(address)

/** The page of the application's window. Every other page that the browser opens is closed at once. */
export async function attachToPage({ session, ended }: Browser): Promise<AttachedPage> {
  const first = new Promise<AttachedPage>((resolve) => {
    let known = false
    session.on('Target.attachedToTarget', ({ sessionId, targetInfo: { targetId, url } }) => {
      if (isPrintDialog(url)) return
      if (known) session.tell('Target.closeTarget', { targetId })
      else resolve({ page: session.session(sessionId), targetId })
      known = true
    })
  })
  session.tell('Target.setAutoAttach', {
    autoAttach: true,
    waitForDebuggerOnStart: true,
    flatten: true,
    filter: [{ type: 'page' }],
  })
  const failed = ended.then(() => {
    throw new Error(
      'The browser that shows Kelpwick’s window ended at once. See whether it opens by itself, then start Kelpwick again.',
    )
  })
  return Promise.race([first, failed])
}
