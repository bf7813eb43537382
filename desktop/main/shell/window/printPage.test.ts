import { expect, test, vi } from 'vitest'
import { openTestWindow } from '../../../testing/openTestWindow'

vi.setConfig({ testTimeout: 30_000 })

const PAGE = `<!doctype html><title>Page</title><style>
@page { size: A4; margin: 0 }
@page wide { size: A4 landscape; margin: 0 }
body { margin: 0; background: #fde }
section { height: 100vh; break-after: page }
.wide { page: wide; break-after: auto }
</style><h1>One</h1><section></section><section class="wide"><h2>Two</h2></section>`

test('a PDF has A4 pages without margins, each the way round that the page asks for', async () => {
  const { window, evaluate } = await openTestWindow({ files: { 'index.html': PAGE } })
  // Its script answers before the page has been read, and with it the size of its sheets.
  await evaluate(
    `document.readyState === 'complete' || new Promise((done) => addEventListener('load', () => done()))`,
  )
  const pdf = Buffer.from(await window.printToPdf({})).toString('latin1')
  const sheets = [...pdf.matchAll(/\/MediaBox \[([^\]]+)\]/g)].map(([, box = '']) =>
    box.split(' ').map((points) => Math.round(Number(points))),
  )
  expect(new Set(sheets.map(String))).toEqual(new Set(['0,0,595,842', '0,0,842,595']))
  expect(pdf).toContain('/StructTreeRoot')
})
