/*
 * Times the reading page of a 2,000-turn interview in a real window: five openings, then typing
 * and scrolling. The same two measures are taken again on bare paragraphs with the same text, so
 * the reports show what the margins cost. That plain copy replaces the body of the page, so it has
 * to come last.
 */
import type { Page } from 'playwright-core'
import { Kelpwick } from '../../desktop/testing/KelpwickWindow'
import { makeStudyIn } from '../study/makeStudyIn'
import { measureUse } from './measureUse'
import { median, milliseconds, report } from './report'

const AREA = '[aria-label="Interview passages"]'

/** Opens, fills and scrolls the reading page of a long interview, beside the same text without its margins. */
export default async function measurePage(): Promise<void> {
  const kelpwick = new Kelpwick()
  try {
    const { projectId } = makeStudyIn(kelpwick.dataFolder, {
      ...{ interviews: 1, turns: 2000, extracts: 500, method: 'ipa' },
    })
    await kelpwick.start()
    const { page } = kelpwick
    await page.setViewportSize({ width: 1200, height: 800 })
    const opened: number[] = []
    // The function is sent to the page as source text, so it can use nothing from this module but
    // its argument.
    for (let run = 0; run < 5; run++) opened.push(await page.evaluate(openPage, projectId))
    const first = milliseconds(median(opened))
    report('2,000 turns, 500 annotated: the page after the click', first, 'under 1 s')

    // The opening counts as done at the first placed part, so the remaining turns may still be on
    // their way; typing and scrolling should not compete with them.
    await page.waitForFunction(
      () => document.querySelectorAll('[data-source-text]').length === 2000,
    )
    await page
      .getByRole('button', { name: /^Linguistic note: / })
      .first()
      .dispatchEvent('click')
    const between = await measureUse(page, 'Linguistic note', AREA)
    const plain = await measurePlainly(page)
    const beside = (what: 'key' | 'frame') =>
      [milliseconds(between[what]), `without margins: ${milliseconds(plain[what])}`] as const
    report('From a key in a note to its paint', ...beside('key'))
    report('A frame while scrolling', ...beside('frame'))
  } finally {
    await kelpwick.remove()
  }
}

/** Answers the milliseconds until the first words are painted between their margins. */
async function openPage(projectId: string): Promise<number> {
  // A timeout set within an animation frame runs after that frame has been drawn.
  const paint = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
  location.hash = '#/projects'
  // From the second run on the old page is still there, and its elements would end the next timing
  // at once.
  while (document.querySelector('[data-ipa-page]')) await paint()
  const started = performance.now()
  location.hash = `#/projects/${projectId}/studio`
  while (!document.querySelector('[data-placed]')) await paint()
  await paint()
  return performance.now() - started
}

async function measurePlainly(page: Page) {
  await page.evaluate((selector) => {
    const area = document.createElement('div')
    area.id = 'plain'
    area.style.cssText = 'height: 100vh; overflow: auto'
    for (const { textContent } of document.querySelectorAll(`${selector} [data-source-text]`)) {
      const words = document.createElement('p')
      words.textContent = textContent
      area.append(words)
    }
    const field = document.createElement('textarea')
    field.ariaLabel = 'Plain'
    // The field sits inside the fifth paragraph, so typing in it can move the text that follows.
    area.children[4]?.append(field)
    document.body.replaceChildren(area)
  }, AREA)
  return measureUse(page, 'Plain', '#plain')
}
