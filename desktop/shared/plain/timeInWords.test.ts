/*
 * Checks how times and days are put into words, with the hours around midnight and noon.
 */
import { expect, test } from 'vitest'
import { calendarDay, dateInWords } from './calendarDay'
import { timeInWords } from './timeInWords'

/**
 * Hour 0 leaves 0 when divided by 12 and is said as 12; "9:30" lacks its second digit and gives an
 * empty text.
 */
const times: [time: string, words: string][] = [
  ['00:05', '12.05am'],
  ['09:30', '9.30am'],
  ['12:00', '12pm'],
  ['14:00', '2pm'],
  ['9:30', ''],
]
for (const [time, words] of times) {
  test(`${time} is said as “${words}”`, () => expect(timeInWords(time)).toBe(words))
}

test('a day is said without a comma', () => {
  // Months count from 0, so 2 is March. The day must come from local time: in UTC this minute can
  // belong to the next one.
  const night = new Date(2025, 2, 4, 23, 59)
  expect([calendarDay(night), dateInWords(night)]).toEqual(['2025-03-04', 'Tuesday 4 March 2025'])
})
