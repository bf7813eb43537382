import { expect, test, vi } from 'vitest'
import { openTestWindow, takeHands, temporaryFolder } from '../../../testing/openTestWindow'

vi.setConfig({ testTimeout: 30_000 })

const PERMISSIONS = [
  'camera',
  'clipboard-read',
  'geolocation',
  'microphone',
  'midi',
  'notifications',
]

test('the page may copy, and is refused everything else', async () => {
  const opened = await openTestWindow({ hands: true })
  const page = await takeHands(opened)
  await page.mouse.click(100, 100)
  expect(await opened.evaluate(`navigator.clipboard.writeText('x').then(() => 'copied')`)).toBe(
    'copied',
  )
  for (const name of PERMISSIONS) {
    const state = `navigator.permissions.query({ name: '${name}' }).then(({ state }) => state)`
    expect(await opened.evaluate(state), name).toBe('denied')
  }
})

test('the page finds neither the way to the main process nor the application’s script', async () => {
  const { evaluate } = await openTestWindow()
  const names = `Object.getOwnPropertyNames(globalThis).filter((name) => /raw$|cutText|startPage/i.test(name))`
  expect(await evaluate(names)).toEqual([])
})

test('what the page stores is there after a restart, until it is cleared', async () => {
  const dataFolder = temporaryFolder()
  const first = await openTestWindow({ dataFolder })
  await first.evaluate(`localStorage.setItem('reading', 'large')`)
  await first.window.requestClose()
  const second = await openTestWindow({ dataFolder })
  await second.window.clearCaches()
  expect(await second.evaluate(`localStorage.getItem('reading')`)).toBe('large')
  await second.window.clearStorage()
  expect(await second.evaluate(`localStorage.getItem('reading')`)).toBeNull()
})

test('a page that crashed is back where it was', async () => {
  const places: string[] = []
  const opened = await openTestWindow({
    hands: true,
    files: { 'index.html': '<script>channel.send("at " + location.hash)</script>' },
    onMessage: (place) => places.push(place),
  })
  const page = await takeHands(opened)
  await opened.evaluate(`location.hash = '#/reading'`)
  const tools = await page.context().newCDPSession(page)
  tools.send('Page.crash').catch(() => {})
  await expect.poll(() => places).toEqual(['at ', 'at #/reading'])
})
