import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import type { Layout } from './paperLayout'
import { report } from './report'

const root = new URL('../../', import.meta.url).pathname
const LAYOUT = 'tools/bench/paperLayout.ts'

/** Lays out a long interview in a real window, beside drawing its rows once. */
export default async function measurePaper(): Promise<void> {
  const server = await createServer({ configFile: false, root, logLevel: 'error' })
  await server.listen()
  const browser = await chromium.launch({ executablePath: process.env.TEST_BROWSER })
  try {
    const page = await browser.newPage()
    // Any address of the server does: the module is loaded into it.
    await page.goto(`${server.resolvedUrls?.local[0]}${LAYOUT}`)
    const { pages, rows } = await page.evaluate<Layout>(
      `import('/${LAYOUT}').then(({ timeLayout }) => timeLayout(2000))`,
    )
    report(
      'Laying out an interview of 2,000 turns, against drawing its rows once',
      `${(pages / rows).toFixed(2)} ×`,
      'under 1.5 ×',
    )
  } finally {
    await browser.close()
    await server.close()
  }
}
