/*
 * Starts print jobs two at a time and checks that they take turns on one paper element, which is
 * empty again after the last, even if the first one fails.
 */
import { expect, test } from 'vitest'
import { withPaper } from './withPaper'

const onPaper = () => document.querySelector('#kw-paper')?.textContent
const wait = () => new Promise((resolve) => setTimeout(resolve, 50))

test('two jobs at once have each its own pages and title, and the window its own again', async () => {
  document.title = 'Kelpwick'
  const seen: unknown[] = []
  // Looks before and after a wait: if the second job didn't hold back, its pages or title would
  // turn up in the second look of the first.
  const send = async () => {
    const before = [document.title, onPaper()]
    await wait()
    seen.push([before, [document.title, onPaper()]])
  }
  await Promise.all([
    withPaper(() => 'first pages', 'First', send),
    withPaper(() => 'map pages', 'Map', send),
  ])
  const [first, map] = [
    ['First', 'first pages'],
    ['Map', 'map pages'],
  ]
  expect(seen).toEqual([
    [first, first],
    [map, map],
  ])
  expect([document.title, onPaper()]).toEqual(['Kelpwick', ''])
})

test('a failure leaves nothing on paper, and the next job goes on', async () => {
  const fail = () => Promise.reject(new Error('No space'))
  const failed = withPaper(() => <img src="data:," alt="" />, 'First', fail)
  // Asked for before the first has failed, so it is already waiting when that happens.
  const next = withPaper(
    () => 'next pages',
    'Next',
    async () => onPaper(),
  )
  await expect(failed).rejects.toThrow('No space')
  expect(await next).toBe('next pages')
  expect(onPaper()).toBe('')
})
