/*
 * Checks which page is in view as the choice, the meetings and the number of undated notes vary,
 * with one row for each rule.
 */
import { expect, test } from 'vitest'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { shownPage, UNDATED } from './shownPage'

const TODAY = '2025-03-04'

/**
 * UNDATED is a choice like a meeting's id, while undefined means that nothing was chosen. It holds
 * just while notes wait: at 0 the view passes to today's meeting.
 */
const pages: [
  rule: string,
  chosen: string | undefined,
  days: string[],
  undated: number,
  shown: string | undefined,
][] = [
  ['what was chosen', '2025-01-07', ['2025-01-07', TODAY], 0, '2025-01-07'],
  ['today’s meeting when the chosen one is gone', 'gone', ['2025-02-04', TODAY], 1, TODAY],
  ['the last meeting when none is ahead', undefined, ['2025-01-07', '2025-02-04'], 1, '2025-02-04'],
  ['the notes that wait when there is no meeting', undefined, [], 1, UNDATED],
  ['a meeting once the last of those notes has a date', UNDATED, [TODAY], 0, TODAY],
  ['nothing in a new study', undefined, [], 0, undefined],
]
for (const [rule, chosen, days, undated, shown] of pages) {
  test(`in view is ${rule}`, () => {
    // Dates double as ids, so the page expected can be written as a date.
    const meetings = days.map((date) => ({ id: date, date }) as SupervisionMeeting)
    expect(shownPage(chosen, meetings, undated, TODAY)).toBe(shown)
  })
}
