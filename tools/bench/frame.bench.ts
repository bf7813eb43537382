/*
 * Opens one very long transcript and looks at what the browser does around it: at rest, when a
 * menu opens, and when the appearance changes. Menus are timed by a clock in the page, the other
 * two by recording a browser trace around an action and keeping three kinds of events. The rest is
 * measured first, before clicks have set anything going.
 */
import type { Page } from 'playwright-core'
import { Kelpwick } from '../../desktop/testing/KelpwickWindow'
import { makeStudyIn } from '../study/makeStudyIn'
import { median, milliseconds, report } from './report'

/** What the page's frame costs over the longest screen: an interview of 2,000 turns. */
export default async function measureFrame(): Promise<void> {
  const kelpwick = new Kelpwick()
  try {
    const size = { interviews: 1, turns: 2000 }
    const { projectId, interviewIds } = makeStudyIn(kelpwick.dataFolder, size)
    await kelpwick.start()
    const { page } = kelpwick
    await page.evaluate((address) => {
      location.hash = address
    }, `#/projects/${projectId}/transcript/${interviewIds[0]}`)
    await page.waitForFunction(() => document.querySelectorAll('textarea').length === 2000)
    // Work that trails after the last text area gets three seconds to finish, or it would be
    // counted as work at rest.
    await page.waitForTimeout(3000)

    const atRest = await workDuring(page, () => page.waitForTimeout(3000))
    report('Frames, scripts and styles in three seconds at rest', `${atRest.length}`, 'none')
    for (const opener of ['Project options', 'Appearance']) {
      const times = await page.evaluate(timeOpening, opener)
      report(`${opener}: from the press to its paint`, milliseconds(median(times)), 'one frame')
    }
    const changes = await workDuring(page, () => page.evaluate(changeAppearance))
    const styled = changes.map(({ args }) => args?.elementCount ?? 0)
    // Tells passes over the whole page from small ones by comparing with the largest. Counts of
    // 4000, 3900, 12 and 0 give a bar of 2000 and so 2 ×. Events without a count stand as 0 and
    // never pass.
    const wholePage = styled.filter((count) => count > Math.max(...styled) / 2)
    report('A change of appearance styles the page', `${wholePage.length} ×`, 'once')
  } finally {
    await kelpwick.remove()
  }
}

interface Work {
  name: string
  args?: { elementCount?: number }
}

const KINDS = ['FireAnimationFrame', 'FunctionCall', 'UpdateLayoutTree']

/**
 * The trace covers just the time in which the action runs, so an action has to wait for its own
 * after-effects, as changeAppearance does.
 */
async function workDuring(page: Page, act: () => Promise<void>): Promise<Work[]> {
  const browser = page.context().browser()
  await browser?.startTracing(page, { categories: ['devtools.timeline'] })
  await act()
  const { traceEvents } = JSON.parse(String(await browser?.stopTracing()))
  return traceEvents.filter(({ name }: Work) => KINDS.includes(name))
}

async function timeOpening(name: string): Promise<number[]> {
  const opener = document.querySelector<HTMLElement>(`nav [aria-label="${name}"]`)
  const taken: number[] = []
  for (let run = 0; run < 9; run++) {
    // Begins inside a frame, so that the runs start at the same point of the browser's cycle.
    await new Promise(requestAnimationFrame)
    const started = performance.now()
    opener?.click()
    // The next frame callback comes after the frame that the click changed, and the timeout lets
    // the present one finish as well.
    await new Promise(requestAnimationFrame)
    await new Promise((resolve) => setTimeout(resolve))
    taken.push(performance.now() - started)
    // Bubbles so that handlers above the opener hear it too. The pause keeps the closing out of
    // the next run's time.
    opener?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
  return taken
}

/** Answers when the other colours have faded in. */
async function changeAppearance(): Promise<void> {
  document.querySelector<HTMLElement>('[data-kw-appearance]')?.click()
  // The choice is looked up only after this pause, since it may not be in the page before. An
  // element that is not found is passed over without an error.
  await new Promise((resolve) => setTimeout(resolve, 500))
  document.querySelector<HTMLElement>('[data-room-choice="tide"]')?.click()
  await new Promise((resolve) => setTimeout(resolve, 1000))
}
