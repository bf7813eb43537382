/*
 * Checks the words for a study's date from the parts up to the whole: which texts are real days,
 * how a distance is put, how days are counted, and the finished line and sentence. Today is passed
 * in, so no result depends on the day of the run.
 */
import { expect, test, vi } from 'vitest'
import { daysUntil, deadlineWords, distance, parseDay } from './deadlineWords'

/**
 * The year 0099 is a trap of its own: new Date takes 99 for 1999, which parseDay notices by
 * comparing the years.
 */
const days: [text: string | null, real: boolean][] = [
  ['2024-02-29', true],
  ['2025-02-29', false],
  ['2026-13-01', false],
  ['0099-05-01', false],
  ['2026-5-1', false],
  [null, false],
]
for (const [text, real] of days) {
  test(`${text} is ${real ? 'a' : 'no'} real day`, () => expect(parseDay(text) !== null).toBe(real))
}

/**
 * Pairs on either side of the steps: 55 / 7 is 7.86 and rounds to 8 weeks, 56 / 30.44 is 1.84 and
 * rounds to 2 months, 364 / 30.44 is 11.96 and rounds to 12.
 */
const distances: [days: number, words: string][] = [
  [-1, ''],
  [0, 'today'],
  [1, 'tomorrow'],
  [13, 'in 13 days'],
  [14, 'in 2 weeks'],
  [55, 'in 8 weeks'],
  [56, 'in 2 months'],
  [364, 'in 12 months'],
  [365, 'in over a year'],
]
for (const [ahead, words] of distances) {
  test(`${ahead} days ahead is ${words || 'left unsaid'}`, () =>
    expect(distance(ahead)).toBe(words))
}

test('days are counted whole across both changes of summer time', () => {
  vi.stubEnv('TZ', 'Europe/London')
  // Ten minutes before midnight, as the hour of today must not count.
  const today = new Date(2026, 2, 20, 23, 50)
  const until = (text: string) => daysUntil(parseDay(text) as Date, today)
  // Shows that the stubbed time zone is in force: London is an hour ahead of UTC in July.
  expect(new Date(2026, 6, 1).getTimezoneOffset()).toBe(-60)
  // The clocks change on 29 March and 25 October 2026, days of 23 and 25 hours. Dividing local
  // milliseconds by 24 hours would give fractions here.
  expect(['2026-03-28', '2026-03-29', '2026-03-30'].map(until)).toEqual([8, 9, 10])
  expect(['2026-10-25', '2026-10-26'].map(until)).toEqual([219, 220])
  vi.unstubAllEnvs()
})

test('a date says what is due, when, and how far off that is', () => {
  const today = new Date(2026, 9, 4)
  // Follows the machine's locale, as the code under test does.
  const short = (day: Date) => day.toLocaleDateString(undefined, { day: 'numeric', month: 'short' })
  const due = short(new Date(2026, 9, 18))
  const words = deadlineWords('2026-10-18', ' First\n draft ', today)
  expect(words?.text).toBe(`First draft · ${due} · in 2 weeks`)
  expect(words?.spoken).toMatch(/^First draft: .*Sunday.*, in 2 weeks\.$/)
  expect(deadlineWords('2026-10-18', null, today)?.text).toBe(`${due} · in 2 weeks`)
  expect(deadlineWords('2026-10-18', null, new Date(2026, 9, 19))).toMatchObject({
    text: `The date was ${due}`,
    passed: true,
  })
  // A year other than today's is written out.
  expect(deadlineWords('2027-10-18', '', today)?.text).toContain('2027')
})
