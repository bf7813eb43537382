// Takes the picture at the beginning of the README anew, from the worked example:
//   node tools/pictures/takeInterview.mjs
import { writeFileSync } from 'node:fs'
import { runnerImport } from 'vite'
import buildIfChanged from '../buildIfChanged.mjs'
import { findBrowser } from '../findPrograms.mjs'
import { root } from '../run.mjs'

await buildIfChanged()
process.env.TEST_BROWSER = findBrowser() ?? ''
const { module } = await runnerImport(`${root}desktop/testing/KelpwickWindow.ts`, {
  configFile: false,
  root,
  logLevel: 'warn',
})
const kelpwick = new module.Kelpwick()
try {
  await kelpwick.start()
  await openCodedInterview(kelpwick.page)
  writeFileSync(`${root}tools/pictures/interview.webp`, await pictureOf(kelpwick.page))
} finally {
  await kelpwick.remove()
}

async function openCodedInterview(page) {
  await page.setViewportSize({ width: 1200, height: 800 })
  await page.emulateMedia({ colorScheme: 'light', reducedMotion: 'reduce' })
  await page.getByRole('button', { name: 'Add worked examples for every method' }).click()
  await page.getByRole('link', { name: 'EXAMPLE | Reflexive thematic analysis' }).click()
  await page.getByRole('link', { name: 'Analysis', exact: true }).click()
  await page.getByRole('button', { name: 'Hide the sidebar' }).click()
  await page.getByRole('button', { name: 'Read & code' }).click()
  const question = page.getByRole('article').filter({ hasText: 'When people ask what you do' })
  const toTop = () => question.evaluate((turn) => turn.scrollIntoView())
  await toTop()
  // The head becomes lower once the text moves, and the text moves with it.
  await page.getByRole('button', { name: 'Show controls' }).waitFor()
  await toTop()
  await page.mouse.move(0, 0)
}

/** Twice as fine as it is wide, for screens that show that. */
async function pictureOf(page) {
  const session = await page.context().newCDPSession(page)
  const clip = { x: 0, y: 0, ...page.viewportSize(), scale: 2 }
  const picture = { format: 'webp', quality: 85, clip }
  const { data } = await session.send('Page.captureScreenshot', picture)
  return Buffer.from(data, 'base64')
}
