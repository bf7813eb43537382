import type { Page } from 'playwright-core'
import { expect, test, vi } from 'vitest'
import { openTestWindow, takeHands } from '../../../testing/openTestWindow'

vi.setConfig({ testTimeout: 30_000 })

const PAGE = `<!doctype html><title>Page</title>
<a href="#/within">Within</a>
<a href="https://example.com/">Elsewhere</a>
<a href="https://example.com/" target="_blank">New window</a>
<a href="/other.html">Another page</a>
<a href="file:///etc/hostname">A file</a>
<button onclick="window.open('https://example.com/')">Open</button>
<button onclick="location.assign('/other.html')">Leave</button>`

/** Every way there is to leave the page or to get a second one. */
const attempts: [name: string, attempt: (page: Page) => Promise<unknown>][] = [
  ['a link to another site', (page) => page.click('text=Elsewhere')],
  ['a link to a new window', (page) => page.click('text=New window')],
  ['a link with Control held', (page) => page.click('text=Within', { modifiers: ['Control'] })],
  ['a link with Shift held', (page) => page.click('text=Within', { modifiers: ['Shift'] })],
  ['a link with the middle button', (page) => page.click('text=Within', { button: 'middle' })],
  ['another page of the same folder', (page) => page.click('text=Another page')],
  ['a file of this computer', (page) => page.click('text=A file')],
  ['a script that opens a window', (page) => page.click('text=Open')],
  ['a script that changes the address', (page) => page.click('text=Leave')],
  [
    'an address given to the browser itself',
    (page) => page.goto('file:///etc/hostname').catch(() => {}),
  ],
  [
    'another page of the same folder given to the browser itself',
    (page) => page.goto('https://kelpwick.invalid/other.html').catch(() => {}),
  ],
]

test('the window shows its own page and no other, whoever asks', async () => {
  const files = { 'index.html': PAGE, 'other.html': '<title>Other</title>' }
  const opened = await openTestWindow({ hands: true, files })
  const page = await takeHands(opened)
  const more: string[] = []
  page.context().on('page', (another) => more.push(another.url()))
  await opened.evaluate('globalThis.before = true')
  for (const [name, attempt] of attempts) {
    await attempt(page)
    expect(page.url(), name).toBe('https://kelpwick.invalid/')
    expect(await opened.evaluate('before'), name).toBe(true)
  }
  expect(more).toEqual([])
  await page.click('text=Within')
  expect(page.url()).toBe('https://kelpwick.invalid/#/within')
})

test('the browser’s tools for developers stay closed, and a page’s own keys stay its own', async () => {
  const opened = await openTestWindow({ hands: true })
  const page = await takeHands(opened)
  await opened.evaluate(`globalThis.prevented = [], addEventListener('keydown', (event) => {
    setTimeout(() => prevented.push([event.key, event.defaultPrevented]))
  })`)
  for (const keys of ['F12', 'Control+Shift+I', 'Control+Shift+C', 'Control+c', 'Control+i']) {
    await page.keyboard.press(keys)
  }
  const isKey = `([key]) => !['Control', 'Shift'].includes(key)`
  await expect
    .poll(() => opened.evaluate(`prevented.filter(${isKey})`))
    .toEqual([
      ['F12', true],
      ['I', true],
      ['C', true],
      ['c', false],
      ['i', false],
    ])
})
