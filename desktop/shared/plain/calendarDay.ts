import { twoDigits } from './formatTimestamp'

/** Whether a text is a real day written YYYY-MM-DD. */
export function isCalendarDay(value: unknown): value is string {
  if (typeof value !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(value)) return false
  const day = new Date(`${value}T00:00:00Z`)
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(value)
}

/** The day on this computer's calendar, YYYY-MM-DD. */
export const calendarDay = (moment = new Date()): string =>
  [moment.getFullYear(), ...[moment.getMonth() + 1, moment.getDate()].map(twoDigits)].join('-')

/** "Tuesday 4 March 2025". */
export const dateInWords = (moment = new Date()): string =>
  moment
    .toLocaleDateString('en-GB', {
      weekday: 'long',
      day: 'numeric',
      month: 'long',
      year: 'numeric',
    })
    .replace(',', '')

/** The same of a stored day; what isn't one stays as it is. */
export const dayInWords = (day: string): string =>
  isCalendarDay(day) ? dateInWords(new Date(`${day}T00:00`)) : day
