import { beforeAll, beforeEach, expect, test } from 'vitest'
import type { Kelpwick } from './catalogue/catalogue'
import type { RequestMessage } from './messages'

const sent: RequestMessage[] = []
let receive: (text: string) => void
let kelpwick: Kelpwick

beforeAll(async () => {
  const channel = {
    send: (text: string) => sent.push(JSON.parse(text)),
    listen: (callback: typeof receive) => {
      receive = callback
    },
  }
  Object.assign(globalThis, { channel })
  await import('./exposeKelpwick')
  kelpwick = (globalThis as unknown as { kelpwick: Kelpwick }).kelpwick
})

beforeEach(() => void sent.splice(0))

type Method = (...args: unknown[]) => unknown

/** All methods below an object, by their path. */
const methodsBelow = (object: object, path = ''): [name: string, method: Method][] =>
  Object.entries(object).flatMap(([name, entry]) =>
    typeof entry === 'function'
      ? [[path + name, entry] as [string, Method]]
      : methodsBelow(entry, `${path}${name}.`),
  )

const isSubscription = ([name]: [name: string, method: Method]) => /\.on[A-Z]/.test(name)

test('each request of the page reaches its own name', () => {
  const requests = methodsBelow(kelpwick).filter((method) => !isSubscription(method))
  for (const [, method] of requests) method()

  expect(sent).not.toHaveLength(0)
  expect(sent.map(({ operation }) => operation)).toEqual(requests.map(([name]) => name))
})

test('a request resolves with its own reply or fails with its own sentence', async () => {
  const prefs = kelpwick.todos.prefs.get('study')
  const list = kelpwick.diary.list('gone')
  const [first, second] = sent.map(({ id }) => id)
  receive(JSON.stringify({ id: second, error: 'Project not found.', extractId: 'tide' }))
  receive(JSON.stringify({ id: first, value: { show_suggestions: true, dismissed: [] } }))

  await expect(prefs).resolves.toEqual({ show_suggestions: true, dismissed: [] })
  await expect(list).rejects.toMatchObject({ message: 'Project not found.', extractId: 'tide' })
})

test('the page cannot replace or add anything', () => {
  for (const object of [kelpwick, kelpwick.todos, kelpwick.todos.prefs]) {
    expect(Object.isFrozen(object)).toBe(true)
  }
  expect(() => Object.assign(globalThis, { kelpwick: {} })).toThrow(TypeError)
})

test('a subscriber gets its own kind of news until it leaves', () => {
  const heard: unknown[] = []
  const hear = (event: unknown) => heard.push(event)
  const news = (push: string, payload: string) => receive(JSON.stringify({ push, payload }))
  const leave = kelpwick.job.onProgress(hear)
  kelpwick.job.onProgress(hear)
  const leaveExports = kelpwick.export.onProgress(hear)

  news('job.progress', 'to both')
  leave()
  leave()
  news('job.progress', 'to the second')
  news('export.progress', 'of an export')
  leaveExports()
  news('export.progress', 'to nobody')

  expect(heard).toEqual(['to both', 'to both', 'to the second', 'of an export'])
})
