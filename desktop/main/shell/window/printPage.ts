import { isPrintDialog } from '../browser/attachToPage'
import type { BrowserSession } from '../browser/BrowserSession'
import type { PdfOptions } from '../DesktopShell'

/** Inches. */
const A4 = { paperWidth: 8.27, paperHeight: 11.69 }

export async function printPageToPdf(
  page: BrowserSession,
  { landscape = false }: PdfOptions,
): Promise<Uint8Array> {
  const { stream = '' } = await page.ask('Page.printToPDF', {
    ...A4,
    landscape,
    marginTop: 0,
    marginBottom: 0,
    marginLeft: 0,
    marginRight: 0,
    printBackground: true,
    preferCSSPageSize: true,
    generateTaggedPDF: true,
    transferMode: 'ReturnAsStream',
  })
  return readStream(page, stream)
}

/** Bytes asked for at a time: hundreds of pages with pictures would be too long for one answer. */
const PIECE = 4 << 20

async function readStream(page: BrowserSession, handle: string): Promise<Uint8Array> {
  const pieces: Buffer[] = []
  for (let eof = false; !eof; ) {
    const answer = await page.ask('IO.read', { handle, size: PIECE })
    pieces.push(Buffer.from(answer.data, answer.base64Encoded ? 'base64' : 'utf8'))
    eof = answer.eof
  }
  page.tell('IO.close', { handle })
  return Buffer.concat(pieces)
}

/** Reports what the person does in the dialog, which tells the browser and nobody else. */
const WATCH_DIALOG = `{
  const { send } = chrome
  chrome.send = (message, details) => {
    if (message === 'doPrint') {
      outcome('printed')
      const { webUIResponse } = cr
      cr.webUIResponse = (request, done, ...answer) => {
        if (request === details[0] && !done) outcome('cancelled')
        webUIResponse(request, done, ...answer)
      }
    }
    send.call(chrome, message, details)
  }
}`

/**
 * Prints through the browser's dialog. Where the person goes on from there to the system's own, nobody is told what
 * came of it, and it counts as cancelled.
 */
export function preparePrinting(browser: BrowserSession, page: BrowserSession) {
  let outcome: 'printed' | 'cancelled' = 'cancelled'
  const watch = async (targetId: string) => {
    const { sessionId } = await browser.ask('Target.attachToTarget', { targetId, flatten: true })
    const dialog = browser.session(sessionId)
    dialog.on('Runtime.bindingCalled', ({ payload }) => {
      outcome = payload === 'printed' ? payload : 'cancelled'
    })
    dialog.tell('Runtime.enable')
    dialog.tell('Runtime.addBinding', { name: 'outcome' })
    dialog.tell('Runtime.evaluate', { expression: WATCH_DIALOG })
  }
  browser.on('Target.targetInfoChanged', ({ targetInfo: { url, targetId, attached } }) => {
    if (isPrintDialog(url) && !attached) watch(targetId).catch(() => {})
  })

  return async () => {
    outcome = 'cancelled'
    browser.tell('Target.setDiscoverTargets', { discover: true })
    await page.ask('Runtime.evaluate', { expression: 'print()' })
    browser.tell('Target.setDiscoverTargets', { discover: false })
    return outcome
  }
}
