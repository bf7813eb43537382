/*
 * Times the analysis table of a 2,000-turn interview in a real window: five switches from text to
 * table, then typing in a note and scrolling. The same typing and scrolling are repeated in a bare
 * table with the same words, which gives each figure something to stand beside. The bare table
 * replaces the whole body, so nothing of the application can be measured after it.
 */
import type { Page } from 'playwright-core'
import { Kelpwick } from '../../desktop/testing/KelpwickWindow'
import { makeStudyIn } from '../study/makeStudyIn'
import { measureUse } from './measureUse'
import { median, milliseconds, report } from './report'

const AREA = '[aria-label="Interview turns"]'

/** Opens, fills and scrolls the analysis table of a long interview, beside a plain table with the same words. */
export default async function measureTable(): Promise<void> {
  const kelpwick = new Kelpwick()
  try {
    const size = { interviews: 1, turns: 2000, extracts: 5000 }
    const { projectId } = makeStudyIn(kelpwick.dataFolder, size)
    await kelpwick.start()
    const { page } = kelpwick
    await page.setViewportSize({ width: 1200, height: 800 })
    await page.evaluate((address) => {
      location.hash = address
    }, `#/projects/${projectId}/studio`)
    // The switch is what each opening presses, so it has to exist before the first run.
    await page.getByRole('switch', { name: 'Table view' }).waitFor()
    const opened: number[] = []
    for (let run = 0; run < 5; run++) opened.push(await page.evaluate(openTable))
    report('2,000 turns: the table after the click', milliseconds(median(opened)), 'under 500 ms')

    // An opening ends at the first row that is painted; the typing and scrolling wait until all
    // 2,000 are there.
    await page.waitForFunction(() => document.querySelectorAll('tbody tr').length === 2000)
    await page
      .getByRole('button', { name: 'Add linguistic note for turn 5', exact: true })
      .dispatchEvent('click')
    const table = await measureUse(page, 'Linguistic note for turn 5', AREA)
    const plain = await measurePlainly(page)
    const beside = (what: 'key' | 'frame') =>
      [milliseconds(table[what]), `in a plain table: ${milliseconds(plain[what])}`] as const
    report('From a key in a note to its paint', ...beside('key'))
    report('A frame while scrolling', ...beside('frame'))
  } finally {
    await kelpwick.remove()
  }
}

/** Turns to the text and back; answers the milliseconds until the first rows are painted. */
async function openTable(): Promise<number> {
  const press = () => document.querySelector<HTMLElement>('[role="switch"]')?.click()
  const paint = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
  // Each run must start from the text. The first finds no table and skips this press; the later
  // ones find the table that the run before left open.
  if (document.querySelector('tbody')) press()
  while (document.querySelector('tbody')) await paint()
  const started = performance.now()
  press()
  while (!document.querySelector('tbody tr')) await paint()
  // Finding a row shows that it is in the document, and one more frame lets it be painted before
  // the clock stops.
  await paint()
  return performance.now() - started
}

async function measurePlainly(page: Page) {
  await page.evaluate((selector) => {
    const rows = [...document.querySelectorAll(`${selector} tbody tr`)].map(({ textContent }) => {
      const row = document.createElement('tr')
      // The whole text of a row goes into its first cell, and two empty cells follow.
      for (const text of [textContent, '', '']) row.insertCell().textContent = text
      return row
    })
    const field = document.createElement('textarea')
    field.ariaLabel = 'Plain'
    // The field takes the empty second cell of the fifth row, much as the note that was measured
    // belongs to turn 5.
    rows[4]?.cells[1]?.append(field)
    const [area, table] = [document.createElement('div'), document.createElement('table')]
    area.id = 'plain'
    area.style.cssText = 'height: 100vh; overflow: auto'
    table.append(...rows)
    area.append(table)
    document.body.replaceChildren(area)
  }, AREA)
  return measureUse(page, 'Plain', '#plain')
}
