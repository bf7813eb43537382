import { expect, test, vi } from 'vitest'
import { openTestWindow, takeHands } from '../../../testing/openTestWindow'

vi.setConfig({ testTimeout: 30_000 })

/** Says so each time it is loaded. */
const LOADED_PAGE = { 'index.html': '<!doctype html><script>channel.send("loaded")</script>' }

const UNSAVED = `addEventListener('beforeunload', (event) => {
  event.preventDefault()
  channel.send('flush')
})`

test('the window stays until everyone who may object has agreed', async () => {
  const asked: string[] = []
  const answers = [false, true, false, true, true]
  const ask = (question: string) => async () => {
    asked.push(question)
    return answers.shift() ?? false
  }
  const onClosed = vi.fn()
  const { window, evaluate } = await openTestWindow({
    mayClose: ask('running work'),
    mayDiscardPage: ask('unsaved words'),
    onMessage: (text) => asked.push(text),
    onClosed,
  })
  await evaluate(UNSAVED)
  expect(await window.requestClose()).toBe(false)
  expect(asked.splice(0)).toEqual(['running work'])
  expect(await window.requestClose()).toBe(false)
  expect(asked.splice(0)).toEqual(['running work', 'flush', 'unsaved words'])
  expect(await evaluate('1 + 1')).toBe(2)
  expect(onClosed).not.toHaveBeenCalled()
  expect(await window.requestClose()).toBe(true)
  expect(window.closed).toBe(true)
  expect(onClosed).toHaveBeenCalledOnce()
})

test('a window that may discard its page waits for what can still be written', async () => {
  const onMessage = vi.fn()
  const { window, evaluate } = await openTestWindow({ mayDiscardPage: async () => true, onMessage })
  await evaluate(UNSAVED)
  await evaluate(`addEventListener('lastwrites', ({ detail }) => {
    const written = new Promise((resolve) => setTimeout(resolve, 300))
    detail.push(Promise.reject('refused'), written.then(() => channel.send('written')))
  })`)
  expect(await window.requestClose()).toBe(true)
  expect(onMessage.mock.calls.map(([text]) => text)).toEqual(['flush', 'written'])
})

test('a page is told that its window was kept for what it holds', async () => {
  const onMessage = vi.fn()
  const { window, evaluate } = await openTestWindow({
    mayDiscardPage: async () => false,
    onMessage,
  })
  await evaluate(UNSAVED)
  await evaluate(`addEventListener('keepwriting', () => channel.send('leads there'))`)
  expect(await window.requestClose()).toBe(false)
  expect(onMessage.mock.calls.map(([text]) => text)).toEqual(['flush', 'leads there'])
})

const LAST_WRITES: [write: string, expression: string, isAsked: boolean][] = [
  ['ends', 'Promise.resolve(true)', false],
  ['is refused', "Promise.reject('refused')", true],
  ['stays unwritten', 'Promise.resolve(false)', true],
  ['does not end', 'new Promise(() => {})', true],
]
for (const [what, write, isAsked] of LAST_WRITES) {
  const result = isAsked ? 'is asked about' : 'lets the window close'
  test(`a last write that ${what} ${result}, though the page held nothing back`, async () => {
    const mayDiscardPage = vi.fn(async () => false)
    const { window, evaluate } = await openTestWindow({ mayDiscardPage })
    await evaluate(`addEventListener('lastwrites', ({ detail }) => detail.push(${write}))`)
    expect(await window.requestClose()).toBe(!isAsked)
    expect(mayDiscardPage).toHaveBeenCalledTimes(isAsked ? 1 : 0)
  })
}

test('a page can keep what was done last, once its window closes', async () => {
  const onMessage = vi.fn()
  const { window, evaluate } = await openTestWindow({ onMessage })
  await evaluate(`addEventListener('pagehide', () => channel.send('kept'))`)
  expect(await window.requestClose()).toBe(true)
  expect(onMessage.mock.calls.map(([text]) => text)).toEqual(['kept'])
})

test('a page that was never touched is asked too when the person closes it, but not when it reloads', async () => {
  const mayClose = vi.fn(async () => false)
  const onMessage = vi.fn()
  const opened = await openTestWindow({ hands: true, files: LOADED_PAGE, mayClose, onMessage })
  const page = await takeHands(opened)
  await page.close({ runBeforeUnload: true })
  await expect.poll(() => mayClose).toHaveBeenCalledOnce()
  expect(await opened.evaluate('1 + 1')).toBe(2)
  await opened.evaluate('void setTimeout(() => location.reload())')
  await expect.poll(() => onMessage).toHaveBeenCalledTimes(2)
  expect(mayClose).toHaveBeenCalledOnce()
})

test('a reload that the page refuses waits for the same answer as a close', async () => {
  const mayDiscardPage = vi.fn(async () => false)
  const loaded = vi.fn()
  const onMessage = (text: string) => text === 'loaded' && loaded()
  const { evaluate } = await openTestWindow({ files: LOADED_PAGE, mayDiscardPage, onMessage })
  await evaluate(UNSAVED)
  await evaluate('void setTimeout(() => location.reload())')
  await expect.poll(() => mayDiscardPage).toHaveBeenCalledOnce()
  expect(await evaluate('1 + 1')).toBe(2)
  expect(loaded).toHaveBeenCalledOnce()
  mayDiscardPage.mockResolvedValue(true)
  await evaluate('void setTimeout(() => location.reload())')
  await expect.poll(() => loaded).toHaveBeenCalledTimes(2)
})

test('once the application has to end, nobody is asked, and no answer holds the window', async () => {
  let ending = false
  const mayClose = vi.fn(async () => {
    ending = true
    return false
  })
  const mustClose = () => ending
  const first = await openTestWindow({ mayClose, mustClose })
  expect(await first.window.requestClose()).toBe(true)
  const second = await openTestWindow({ mayClose, mustClose })
  await second.evaluate(UNSAVED)
  expect(await second.window.requestClose()).toBe(true)
  expect(mayClose).toHaveBeenCalledOnce()
})
