/*
 * Saves two documents from the running app, the second without waiting for the first, and compares
 * the page counts on the screen with those of the PDF files on disk. The counts are read before
 * each save and the files only at the end.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect } from 'vitest'
import { makeStudyIn } from '../../../tools/study/makeStudyIn'
import { test } from '../../testing/kelpwick'

/** How many pages a PDF has, by its name without the time. */
function pagesIn(folder: string): Record<string, number> {
  const files = readdirSync(folder).filter((name) => name.endsWith('.pdf'))
  return Object.fromEntries(
    files.map((name) => {
      // Read as latin1, every byte becomes one character, so binary parts do no harm. The `\b`
      // keeps `/Type /Pages`, the node of the page tree, out of the count.
      const pages = readFileSync(join(folder, name), 'latin1').match(/\/Type \/Page\b/g)
      return [name.replace(/ [\d-]{10} [\d.]{5}\.pdf$/, ''), pages?.length ?? 0]
    }),
  )
}

test('a transcript and a map saved at once are two files, each with the pages that were shown', async ({
  kelpwick,
}) => {
  // The study is written into the data folder while the app is closed, and is there when it starts
  // again.
  await kelpwick.quit()
  const size = { interviews: 1, turns: 600, extracts: 60, steps: 0 }
  const { projectId } = makeStudyIn(kelpwick.dataFolder, { ...size, method: 'ipa' })
  await kelpwick.start()
  const { page } = kelpwick
  await page.evaluate((address) => {
    location.hash = address
  }, `#/projects/${projectId}/export`)
  // Takes the first digits, so "12 pages, A4" gives 12; a text without any gives NaN.
  const countIn = async (text: string | null) => Number(/\d+/.exec(text ?? '')?.[0])
  const shown = await countIn(
    await page
      .getByText(/^\d+ pages, A4$/)
      .first()
      .textContent(),
  )

  await page.getByRole('button', { name: 'PDF', exact: true }).first().click()
  await page.getByRole('button', { name: 'Choose pages…' }).click()
  const dialog = page.getByRole('dialog')
  const cards = await countIn(await dialog.getByText(/^\d+ pages, A4$/).textContent())
  await dialog.getByRole('button', { name: 'Save PDF' }).click()
  await dialog.getByText('Saved as').waitFor()
  const folder = join(kelpwick.dataFolder, 'projects', projectId, 'exports')
  expect(shown).toBeGreaterThan(10)
  expect(pagesIn(folder)).toEqual({
    'Interview 01 transcript': shown,
    'Interview 01 map pages': cards,
  })
})
