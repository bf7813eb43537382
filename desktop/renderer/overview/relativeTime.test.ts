/*
 * Checks the wording of past times against a stopped clock, mostly at the points where rounding
 * tips into the next phrase.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { relativeTime } from './relativeTime'

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-01T12:00:00.000Z') })
})
afterEach(() => {
  vi.useRealTimers()
})

const HOUR = 60
const DAY = 24 * HOUR

/**
 * 89 minutes are 1.48 hours and round to 1, while 90 round to 2; 345 days are 11.5 months, which
 * round to 12 and so to a year.
 */
const cases: [minutes: number, words: string][] = [
  [-5, 'just now'],
  [29 / 60, 'just now'],
  [0.5, '1 min ago'],
  [89, '1 hour ago'],
  [90, '2 hours ago'],
  [23.5 * HOUR, 'yesterday'],
  [36 * HOUR, '2 days ago'],
  [45 * DAY, '2 months ago'],
  [345 * DAY, '1 year ago'],
]
for (const [minutes, words] of cases) {
  test(`${minutes} minutes are ${words}`, () => {
    expect(relativeTime(new Date(Date.now() - minutes * 60_000).toISOString())).toBe(words)
  })
}

test('a text that is no time says nothing', () => {
  expect(relativeTime('last spring')).toBe('')
})
