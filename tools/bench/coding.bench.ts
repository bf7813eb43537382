/*
 * Starts the application on a study of its own, opens the coding view and codes 15 passages with
 * the keyboard, then reports the median time. The clock runs inside the page: a listener is set up
 * before the deciding Enter, takes its start from that key press, and polls frame by frame until
 * one more label is placed beside the turn.
 */
import type { Page } from 'playwright-core'
import { Kelpwick } from '../../desktop/testing/KelpwickWindow'
import { makeStudyIn } from '../study/makeStudyIn'
import { median, milliseconds, report } from './report'

/** Codes passages of a long interview by keyboard, in a study that holds many already. */
export default async function measureCoding(): Promise<void> {
  const kelpwick = new Kelpwick()
  try {
    const { projectId } = makeStudyIn(kelpwick.dataFolder, {
      ...{ interviews: 10, turns: 2000, extracts: 5000, steps: 1 },
      ...{ method: 'reflexive_ta', recordings: true },
    })
    await kelpwick.start()
    const { page } = kelpwick
    await page.setViewportSize({ width: 1200, height: 800 })
    await page.evaluate((id) => {
      location.hash = `#/projects/${id}/studio`
    }, projectId)
    await page.getByRole('button', { name: 'Read & code' }).click()
    // A placed label shows that the view has laid out its margin, so the first run does not
    // include that work.
    await page.locator('[data-placed]').first().waitFor()
    const taken: number[] = []
    // Takes the turns 20, 23, 26 and so on up to 62, so no turn is coded twice.
    for (let run = 0; run < 15; run++) taken.push(await codeTurn(page, 20 + 3 * run))
    const shown = milliseconds(median(taken))
    report('2,000 turns, 5,000 extracts: a passage from the key to its code', shown, 'under 300 ms')
  } finally {
    await kelpwick.remove()
  }
}

/** Answers the milliseconds until the label beside the words is painted. */
async function codeTurn(page: Page, index: number): Promise<number> {
  const words = page.locator('[data-turn-words]').nth(index)
  await words.evaluate((element) => {
    element.scrollIntoView({ block: 'center' })
    element.focus({ preventScroll: true })
    getSelection()?.selectAllChildren(element)
  })
  const turn = page.locator('[data-source-segment]').nth(index)
  // A turn may carry labels already, so the new one is recognised by the count going up.
  const labels = await turn.locator('[data-margin-label]').count()
  // Whoever chooses words presses something else in between; a second Enter alone would be taken for the first.
  await page.keyboard.press('Shift')
  await page.keyboard.press('Enter')
  await page.getByRole('dialog', { name: 'Code these words' }).waitFor()
  // The promise comes back wrapped in an object because Playwright would wait for a bare one, and
  // the Enter it depends on is sent only afterwards.
  const painted = await turn.evaluateHandle(waitForLabel, labels)
  await page.keyboard.press('Enter')
  return painted.evaluate(({ after }) => after)
}

function waitForLabel(turn: Element, before: number): { after: Promise<number> } {
  // A timeout set within a frame callback runs once that frame has been dealt with, so the time
  // includes its painting.
  const paint = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
  // Capturing on the window hears the key before handlers further down. The event's own timestamp
  // shares its clock with performance.now(), so time spent waiting in the queue counts too.
  const pressed = new Promise<number>((resolve) =>
    addEventListener('keydown', ({ timeStamp }) => resolve(timeStamp), {
      ...{ capture: true, once: true },
    }),
  )
  const measure = async () => {
    const start = await pressed
    // With two labels before, the loop ends when three have been placed; one that exists but has
    // no place yet does not count.
    while (turn.querySelectorAll('[data-margin-label][data-placed]').length <= before) await paint()
    return performance.now() - start
  }
  return { after: measure() }
}
