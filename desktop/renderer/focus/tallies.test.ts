/*
 * Checks how sessions add up to days, a streak, a month and a history. Moments are written as
 * local time without a zone, and the zone is fixed to London, so the change of clocks falls where
 * the table expects it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { FocusSession } from './focusHarvestRecord'
import { tallies } from './tallies'

const { TZ } = process.env
// The table holds its moments as text that is parsed only inside a test, after this has run.
beforeAll(() => {
  process.env.TZ = 'Europe/London'
})
afterAll(() => {
  process.env.TZ = TZ
})

/** Sessions by local day and time, with their jars. */
const harvest = (...ends: [end: string, jars: number][]): FocusSession[] =>
  ends.map(([end, jars]) => {
    // 20 focused minutes against 25 planned show which are summed: three sessions make 60, not 75.
    const endedAt = new Date(end).getTime()
    return { startedAt: endedAt, endedAt, plannedMinutes: 25, focusedMinutes: 20, jars }
  })
const at = (moment: string) => new Date(moment).getTime()

test.each<[rule: string, now: string, ends: [string, number][], streak: number]>([
  [
    'goes on while today may still bring a jar',
    '2025-03-05T08:00',
    [
      ['2025-03-03T12:00', 1],
      ['2025-03-04T12:00', 2],
      ['2025-03-05T07:00', 0],
    ],
    2,
  ],
  [
    'is broken by a past day that only had sessions ended early',
    '2025-03-05T08:00',
    [
      ['2025-03-03T12:00', 1],
      ['2025-03-04T12:00', 0],
      ['2025-03-05T07:00', 1],
    ],
    1,
  ],
  [
    'counts the short day on which the clocks go forward',
    '2025-03-31T00:30',
    [
      ['2025-03-29T23:30', 1],
      ['2025-03-30T23:30', 1],
      ['2025-03-31T00:20', 1],
    ],
    3,
  ],
])('a streak %s', (_rule, now, ends, streak) => {
  // In the last case, 24 hours before 00:30 on 31 March is 23:30 on the 29th. Stepping back by
  // hours would miss the 30th and count 2.
  expect(tallies(harvest(...ends), at(now)).streak).toBe(streak)
})

test('a month has its own days, the earliest of its best ones, and leaves the others to the history', () => {
  const sessions = harvest(
    ['2025-02-28T12:00', 5],
    ['2025-03-02T12:00', 1],
    ['2025-03-02T23:59', 1],
    ['2025-03-04T12:00', 2],
  )
  const { today, month, lifetimeJars, history } = tallies(sessions, at('2025-03-05T12:00'))
  expect(today).toEqual({ day: '2025-03-05', jars: 0, minutes: 0, sessions: 0 })
  expect(month).toMatchObject({ key: '2025-03', jars: 4, minutes: 60, sessions: 3 })
  // 2 and 4 March tie at two jars; February's five don't compete.
  expect(month.bestDay?.day).toBe('2025-03-02')
  expect(lifetimeJars).toBe(9)
  expect(history.map(({ day }) => day)).toEqual(['2025-03-04', '2025-03-02', '2025-02-28'])
})

test('a month without a jar has no best day', () => {
  const { month } = tallies(harvest(['2025-03-02T12:00', 0]), at('2025-03-05T12:00'))
  expect(month.bestDay).toBeNull()
})
