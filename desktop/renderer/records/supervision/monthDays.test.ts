/*
 * Checks the calendar helpers on fixed days: the whole weeks shown around a month, and steps of
 * days or months across a clock change or a new year.
 */
import { expect, test } from 'vitest'
import { daysAfter, daysAround, monthsAfter } from './monthDays'

/**
 * 1 March 2025 is a Saturday, so five days go before it, and 5 + 31 = 36 days need a sixth week.
 */
const months: [month: string, first: string, last: string, weeks: number][] = [
  // Its first day is a Monday, and it has whole weeks alone.
  ['2027-02-14', '2027-02-01', '2027-03-07', 5],
  ['2025-03-31', '2025-02-24', '2025-04-06', 6],
  ['2025-06-01', '2025-05-26', '2025-07-06', 6],
]
for (const [month, first, last, weeks] of months) {
  test(`the weeks around ${month}`, () => {
    const days = daysAround(month)
    expect([days[0], days.at(-1), days.length / 7]).toEqual([first, last, weeks])
  })
}

test('days and months go on across summer time and the turn of the year', () => {
  expect([daysAfter('2025-03-29', 7), daysAfter('2025-01-03', -7)]).toEqual([
    '2025-04-05',
    '2024-12-27',
  ])
  // Counting starts from the first of the month, so 31 January doesn't spill over into March.
  expect([monthsAfter('2025-01-31', 1), monthsAfter('2025-01-31', -1)]).toEqual([
    '2025-02-01',
    '2024-12-01',
  ])
})
