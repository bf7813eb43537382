import type { BrowserSession } from '../browser/BrowserSession'
import type { PdfOptions } from '../DesktopShell'

/** Inches. */
const A4 = { paperWidth: 8.27, paperHeight: 11.69 }

export async function printPageToPdf(
  page: BrowserSession,
  { landscape = false }: PdfOptions,
): Promise<Uint8Array> {
  const { data } = await page.ask('Page.printToPDF', {
    ...A4,
    landscape,
    marginTop: 0,
    marginBottom: 0,
    marginLeft: 0,
    marginRight: 0,
    printBackground: true,
    preferCSSPageSize: true,
    generateTaggedPDF: true,
  })
  return Buffer.from(data, 'base64')
}

export async function printPage(page: BrowserSession): Promise<'printed' | 'cancelled'> {
  await page.ask('Runtime.evaluate', { expression: 'print()' })
  return 'printed'
}
