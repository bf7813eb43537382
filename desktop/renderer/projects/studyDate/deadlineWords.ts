import { isCalendarDay } from '../../../shared/plain/calendarDay'
import { onOneLine } from '../../../shared/plain/onOneLine'

/** The local midnight of a day written YYYY-MM-DD; none when there is no such day. */
export function parseDay(text: string | null | undefined): Date | null {
  if (!isCalendarDay(text)) return null
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number)
  const date = new Date(year, month - 1, day)
  return date.getFullYear() === year ? date : null
}

/** Counted in UTC, where every day has 24 hours. */
const dayNumber = (date: Date) =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000

/** Whole days until a day, negative once it has passed. */
export const daysUntil = (day: Date, today: Date): number => dayNumber(day) - dayNumber(today)

/** Nothing is said of a day that has passed. */
export function distance(days: number): string {
  if (days < 0) return ''
  if (days === 0) return 'today'
  if (days === 1) return 'tomorrow'
  if (days < 14) return `in ${days} days`
  if (days < 56) return `in ${Math.round(days / 7)} weeks`
  return days < 365 ? `in ${Math.round(days / 30.44)} months` : 'in over a year'
}

/** The day as short words; its year only when that isn't this year. */
export const shortDay = (day: Date, today: Date): string => dayWords(day, today, { month: 'short' })

const dayWords = (day: Date, today: Date, form: Intl.DateTimeFormatOptions) =>
  day.toLocaleDateString(undefined, {
    day: 'numeric',
    ...form,
    ...(day.getFullYear() !== today.getFullYear() && { year: 'numeric' }),
  })

interface DeadlineWords {
  text: string
  /** A sentence, for those who hear it. */
  spoken: string
  passed: boolean
}

export function deadlineWords(
  date: string | null | undefined,
  label: string | null | undefined,
  today: Date,
): DeadlineWords | null {
  const day = parseDay(date)
  if (!day) return null
  const days = daysUntil(day, today)
  const when = distance(days)
  const short = shortDay(day, today)
  const long = dayWords(day, today, { weekday: 'long', month: 'long' })
  const name = onOneLine(label ?? '')
  if (days < 0) {
    return {
      text: `${name || 'The date'} was ${short}`,
      spoken: `${name || 'The date held for this study'} was ${long}.`,
      passed: true,
    }
  }
  return {
    text: [name, short, when].filter(Boolean).join(' · '),
    spoken: `${name || 'Date held for this study'}: ${long}, ${when}.`,
    passed: false,
  }
}
