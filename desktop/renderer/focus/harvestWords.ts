/*
 * Turns the harvest's numbers and calendar keys into the words shown for them.
 */
import { countOf } from '../../shared/plain/countOf'
import { twoDigits } from '../../shared/plain/formatTimestamp'

/** "1 jar", "2 jars". */
export const jarWord = (jars: number): string => countOf(jars, 'jar')

/** "45 m", "1 h", "1 h 15 m". */
export function minutesLabel(minutes: number): string {
  const hours = Math.floor(minutes / 60)
  const rest = minutes % 60
  // 75 gives "1 h 15 m"; a part that is zero falls out, except that 0 minutes stays "0 m".
  return [hours > 0 && `${hours} h`, (rest > 0 || hours === 0) && `${rest} m`]
    .filter(Boolean)
    .join(' ')
}

/** "24:59"; minutes are never folded into hours. */
export function clockLabel(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds))
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`
}

/**
 * The time of day makes the text count as local time. A date alone is read as midnight in UTC,
 * which west of Greenwich would name the day before.
 */
const inWords = (localDay: string, words: Intl.DateTimeFormatOptions): string =>
  new Date(`${localDay}T00:00`).toLocaleDateString(undefined, words)

/** "March 2025" for 2025-03. */
export const monthLabel = (key: string): string =>
  inWords(`${key}-01`, { month: 'long', year: 'numeric' })

export const dayLabel = (day: string): string =>
  inWords(day, { weekday: 'long', day: 'numeric', month: 'long' })

export const shortDay = (day: string): string =>
  inWords(day, { weekday: 'short', day: 'numeric', month: 'short' })
