import { onOneLine } from '../../../shared/plain/onOneLine'
import { timeInWords } from '../../../shared/plain/timeInWords'
import type { DiaryEntry } from '../../../shared/records/diary'
import { noteWords } from '../../../shared/records/diaryWording'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { daysUntil, parseDay } from '../../projects/studyDate/deadlineWords'
import type { CarriedLine } from './meetings'

// Days are texts, YYYY-MM-DD. One that is no real day is given back as it is.

/** "Tuesday 4 March"; with its year when that isn't this year. */
export const dayName = (day: string, today: string): string => compose(day, today, 'long')

/** "Tue 4 Mar". */
export const dayShort = (day: string, today: string): string => compose(day, today, 'short')

function compose(day: string, today: string, length: 'long' | 'short'): string {
  const words = inWords(day, { weekday: length, day: 'numeric', month: length })
  const year = day.slice(0, 4)
  return words === day || year === today.slice(0, 4) ? words : `${words} ${year}`
}

/** "4 March", whatever the year. */
export const dayPlain = (day: string): string => inWords(day, { day: 'numeric', month: 'long' })

const inWords = (day: string, form: Intl.DateTimeFormatOptions): string =>
  parseDay(day)?.toLocaleDateString('en-GB', form).replace(',', '') ?? day

/** "today", "tomorrow", or nothing. */
export function nearWords(day: string, today: string): string {
  const [date, now] = [parseDay(day), parseDay(today)]
  if (!date || !now) return ''
  return ['today', 'tomorrow'][daysUntil(date, now)] ?? ''
}

/** "with Ada · 2.30pm", or what is known of it. */
export const meetingDetails = ({
  with: supervisor,
  time,
}: Pick<SupervisionMeeting, 'with' | 'time'>): string =>
  [supervisor && `with ${supervisor}`, timeInWords(time)].filter(Boolean).join(' · ')

const WEEKS = ['a week', 'two weeks', 'three weeks', 'four weeks']

/** "two weeks on", "10 days on". */
export const gapWords = (days: number): string => `${WEEKS[days / 7 - 1] ?? `${days} days`} on`

/** What is copied to be read out, or sent ahead of a meeting. */
export function toBringText(
  meeting: SupervisionMeeting,
  entries: readonly DiaryEntry[],
  carried: readonly CarriedLine[],
  today: string,
): string {
  const details = meetingDetails(meeting)
  const items = (texts: string[]) => texts.map((text) => `- ${onOneLine(text)}`)
  const fromLastTime = items(carried.map(({ line }) => line.text))
  return [
    `Supervision on ${dayName(meeting.date, today)}${details && ` (${details})`}`,
    ...(fromLastTime.length > 0 ? ['', 'From last time', ...fromLastTime] : []),
    '',
    'To bring',
    ...(entries.length > 0 ? items(entries.map(noteWords)) : ['- Nothing yet']),
  ].join('\n')
}
