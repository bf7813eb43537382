import { calendarDay } from '../../shared/plain/calendarDay'
import type { FocusSession } from './focusHarvestRecord'

export interface FocusDayTally {
  /** On the local calendar, YYYY-MM-DD. */
  day: string
  jars: number
  minutes: number
  sessions: number
}

export interface FocusMonthTally extends Omit<FocusDayTally, 'day'> {
  /** YYYY-MM. */
  key: string
  bestDay: FocusDayTally | null
  /** Those with a session, in their order. */
  days: FocusDayTally[]
}

export interface FocusTallies {
  today: FocusDayTally
  month: FocusMonthTally
  /** Days on end with a jar. */
  streak: number
  lifetimeJars: number
  /** Newest first. */
  history: FocusDayTally[]
}

const dayKey = (time: number): string => calendarDay(new Date(time))
const monthKey = (time: number): string => dayKey(time).slice(0, 7)

/** The sessions by the local day on which each ended. */
export function tallies(sessions: readonly FocusSession[], now: number): FocusTallies {
  const byDay = new Map<string, FocusDayTally>()
  for (const { endedAt, jars, focusedMinutes } of sessions) {
    const day = dayKey(endedAt)
    const tally = byDay.get(day) ?? emptyDay(day)
    byDay.set(day, {
      day,
      jars: tally.jars + jars,
      minutes: tally.minutes + focusedMinutes,
      sessions: tally.sessions + 1,
    })
  }
  const days = [...byDay.values()].sort((one, other) => (one.day < other.day ? -1 : 1))
  const today = dayKey(now)
  return {
    today: byDay.get(today) ?? emptyDay(today),
    month: monthOf(days, monthKey(now)),
    streak: streakOf((day) => (byDay.get(day)?.jars ?? 0) > 0, now),
    lifetimeJars: sum(days, 'jars'),
    history: days.reverse(),
  }
}

const emptyDay = (day: string): FocusDayTally => ({ day, jars: 0, minutes: 0, sessions: 0 })

const sum = (days: readonly FocusDayTally[], count: 'jars' | 'minutes' | 'sessions'): number =>
  days.reduce((total, day) => total + day[count], 0)

function monthOf(allDays: readonly FocusDayTally[], key: string): FocusMonthTally {
  const days = allDays.filter(({ day }) => day.startsWith(key))
  const most = Math.max(0, ...days.map(({ jars }) => jars))
  return {
    key,
    jars: sum(days, 'jars'),
    minutes: sum(days, 'minutes'),
    sessions: sum(days, 'sessions'),
    bestDay: (most > 0 && days.find(({ jars }) => jars === most)) || null,
    days,
  }
}

/** Counted back from today, or from yesterday for as long as today may still bring a jar. */
function streakOf(hasJar: (day: string) => boolean, now: number): number {
  // By the calendar: in the nights when the clocks change, a day isn't 24 hours long.
  const day = new Date(now)
  const goBack = () => day.setDate(day.getDate() - 1)
  if (!hasJar(calendarDay(day))) goBack()
  let streak = 0
  for (; hasJar(calendarDay(day)); goBack()) streak++
  return streak
}
