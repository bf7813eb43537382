/*
 * Measures the running application from outside and from within its page. Starting is compared
 * with the same program showing an empty page and with the browser alone; then one window with a
 * small study gives the memory, the time of a request and the time of a seek. The start comes
 * first, with windows of its own that are gone before the study's window opens.
 */
import { execFileSync, spawn } from 'node:child_process'
import { once } from 'node:events'
import { cpSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout } from 'node:timers/promises'
import type { Page } from 'playwright-core'
import type { Kelpwick as Api } from '../../desktop/bridge/catalogue/catalogue'
import { firstPage, Kelpwick, unseenBrowser } from '../../desktop/testing/KelpwickWindow'
import { makeStudyIn } from '../study/makeStudyIn'
import { median, milliseconds, report } from './report'

/**
 * Types the global of the page for the functions that are sent there to run; it creates nothing.
 */
declare const window: { kelpwick: Api }

/** What only the whole application shows, in its window. */
export default async function measureWindow(): Promise<void> {
  await measureStart()
  const kelpwick = new Kelpwick()
  try {
    makeStudyIn(kelpwick.dataFolder, { interviews: 1, steps: 1, recordings: true })
    await kelpwick.start()
    // Leaves time for the work of starting to settle, so that the memory is that of an idle
    // process.
    await setTimeout(5000)
    const memory = memoryOf(kelpwick.processId)
    report('Memory of the main process when idle', memory, 'under 100 MB')
    const request = milliseconds(median(await kelpwick.page.evaluate(timeRequests)))
    report('A request there and back', request, 'under 1 ms')
    const seek = milliseconds(median(await kelpwick.page.evaluate(timeSeeks)))
    report('Seeking in a recording of 90 minutes', seek, 'under 200 ms')
  } finally {
    await kelpwick.remove()
  }
}

async function measureStart(): Promise<void> {
  const empty = applicationWithEmptyPage()
  const taken: [ours: number, empty: number, bare: number][] = []
  // The three kinds take turns and run one after another, so they share the state of the machine
  // but do not slow each other down.
  for (let run = 0; run < 9; run++) {
    taken.push([await timeToScreen(), await timeToScreen(empty), await timeToBareBrowser()])
  }
  // Turns the nine rows of three into three medians, one for each kind.
  const [ours, emptyPage, bare] = [0, 1, 2].map((of) => median(taken.map((run) => run[of] ?? 0)))
  const times = (against = 0) => `${((ours ?? 0) / against).toFixed(2)} ×`
  report(
    'From the start to the first screen, against an empty window',
    times(emptyPage),
    'under 1.3 ×',
  )
  report('The same, against an empty window of the browser alone', times(bare), 'under 2 ×')
}

/** The same program, with nothing to show. */
function applicationWithEmptyPage(): string {
  const built = join(import.meta.dirname, '../../desktop/out')
  const folder = join(import.meta.dirname, '../../node_modules/.cache/emptyWindow')
  // The built application is copied anew before its page is overwritten, so this needs a finished
  // build and leaves that build as it was.
  cpSync(built, join(folder, 'out'), { recursive: true })
  const page = '<!doctype html><title>Empty</title><main>Empty</main>'
  writeFileSync(join(folder, 'out/page/index.html'), page)
  return folder
}

async function timeToScreen(applicationFolder?: string): Promise<number> {
  const kelpwick = new Kelpwick(applicationFolder)
  const started = Date.now()
  try {
    await kelpwick.start()
    // Both ends are milliseconds since 1970, taken in different processes: a start at 5,000 and a
    // paint at 5,800 make 800.
    return (await paintedAt(kelpwick.page)) - started
  } finally {
    await kelpwick.remove()
  }
}

async function timeToBareBrowser(): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'kelpwick-empty-'))
  // Chromium refuses to start as root unless its sandbox is switched off.
  const asRoot = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  const args = ['--app=data:text/html,Empty', `--user-data-dir=${folder}`, '--no-first-run']
  const started = Date.now()
  const browser = spawn(unseenBrowser, [...args, ...asRoot], { stdio: 'ignore' })
  // Listening begins before the browser is told to close, so its exit cannot be missed.
  const ended = once(browser, 'exit')
  const page = await firstPage(folder)
  const taken = (await paintedAt(page)) - started
  const session = await page.context().browser()?.newBrowserCDPSession()
  await session?.send('Browser.close')
  // A browser that is still running could write into its profile while the folder is being
  // removed.
  await ended
  rmSync(folder, { recursive: true, force: true, maxRetries: 5 })
  return taken
}

const paintedAt = (page: Page): Promise<number> =>
  page.evaluate(
    () =>
      new Promise((resolve) => {
        // The first paint has often happened by now; a buffered observer is told of it all the
        // same.
        new PerformanceObserver((paints) => {
          const first = paints.getEntriesByName('first-contentful-paint')[0]
          if (first) resolve(performance.timeOrigin + first.startTime)
        }).observe({ type: 'paint', buffered: true })
      }),
  )

const memoryOf = (processId = 0): string => {
  // The answer is in kilobytes: 95,400 becomes 95 MB.
  const kilobytes = execFileSync('ps', ['-o', 'rss=', '-p', String(processId)]).toString()
  return `${Math.round(Number(kilobytes) / 1000)} MB`
}

async function timeRequests(): Promise<number[]> {
  const taken = []
  for (let request = 0; request < 500; request++) {
    const started = performance.now()
    await window.kelpwick.settings.get()
    taken.push(performance.now() - started)
  }
  return taken
}

async function timeSeeks(): Promise<number[]> {
  const [study] = await window.kelpwick.project.list()
  const { id = '', audioFiles = [] } = study ? await window.kelpwick.project.get(study.id) : {}
  const player = new Audio(`kw-audio://${id}/${audioFiles[0]?.id}`)
  await new Promise((resolve, reject) => {
    player.onloadedmetadata = resolve
    player.onerror = () => reject(new Error(player.error?.message))
  })
  const taken = []
  // The places jump back and forth, so that hardly any seek lands near the one before.
  for (const place of [0.9, 0.2, 0.7, 0.4, 0.95, 0.1, 0.6, 0.3, 0.8]) {
    const started = performance.now()
    player.currentTime = place * player.duration
    // The event arrives as a later task, so setting the handler after the seek is soon enough.
    await new Promise((resolve) => {
      player.onseeked = resolve
    })
    taken.push(performance.now() - started)
  }
  return taken
}
