import { calendarDay } from '../../../shared/plain/calendarDay'
import { parseDay } from '../../projects/studyDate/deadlineWords'

// Days are texts, YYYY-MM-DD, and a month is named by any of its days.

export function daysAfter(day: string, count: number): string {
  const date = parseDay(day)
  return date
    ? calendarDay(new Date(date.getFullYear(), date.getMonth(), date.getDate() + count))
    : day
}

export const isInMonth = (day: string, month: string): boolean =>
  day.slice(0, 7) === month.slice(0, 7)

export const firstOfMonth = (month: string): string => `${month.slice(0, 7)}-01`

export function monthsAfter(month: string, count: number): string {
  const date = parseDay(firstOfMonth(month))
  return date ? calendarDay(new Date(date.getFullYear(), date.getMonth() + count, 1)) : month
}

/** The five or six whole weeks that a month is shown in, from a Monday on. */
export function daysAround(month: string): string[] {
  const first = firstOfMonth(month)
  const fromMonday = ((parseDay(first)?.getDay() ?? 1) + 6) % 7
  const days = Array.from({ length: 42 }, (_, index) => daysAfter(first, index - fromMonday))
  return isInMonth(days[35] ?? '', month) ? days : days.slice(0, 35)
}

/** "March 2025". */
export const monthName = (month: string): string =>
  parseDay(firstOfMonth(month))?.toLocaleDateString('en-GB', { month: 'long', year: 'numeric' }) ??
  month
