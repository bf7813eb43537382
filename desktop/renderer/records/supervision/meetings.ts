import { byText } from '../../../shared/plain/byText'
import { calendarDay } from '../../../shared/plain/calendarDay'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import {
  type AgreedLine,
  nextAhead,
  type SupervisionMeeting,
} from '../../../shared/records/supervision'
import { daysUntil, parseDay } from '../../projects/studyDate/deadlineWords'

// Meetings come in their stored order, by day, time and creation. One that is today is still ahead.

type Meetings = readonly SupervisionMeeting[]

export const ahead = (meetings: Meetings, today: string): SupervisionMeeting[] =>
  meetings.filter(({ date }) => date >= today)

/** The latest first. */
export const past = (meetings: Meetings, today: string): SupervisionMeeting[] =>
  meetings.filter(({ date }) => date < today).reverse()

export const lastPast = (meetings: Meetings, today: string): SupervisionMeeting | undefined =>
  past(meetings, today)[0]

/** What a note is to a meeting, when nobody says otherwise. */
export const partFor = (
  { date }: Pick<SupervisionMeeting, 'date'>,
  today: string,
): SupervisionLink['part'] => (date >= today ? 'bring' : 'notes')

/** Where a new note for supervision belongs. */
export const startingLink = (meetings: Meetings, today: string): SupervisionLink => ({
  meeting_id: nextAhead(meetings, today)?.id ?? '',
  part: 'bring',
})

const oldestFirst = byText<DiaryEntry>(({ created_at }) => created_at)

/** What was written for one part of a meeting, the oldest first. */
export const notesFor = (
  entries: readonly DiaryEntry[],
  meetingId: string,
  part: SupervisionLink['part'],
): DiaryEntry[] =>
  entries
    .filter(({ supervision }) => supervision?.meeting_id === meetingId && supervision.part === part)
    .sort(oldestFirst)

/** What was written for supervision and waits for a date, the oldest first. */
export const undated = (entries: readonly DiaryEntry[]): DiaryEntry[] =>
  entries
    .filter(({ supervision, tags }) =>
      supervision ? !supervision.meeting_id : tags.includes('supervision'),
    )
    .sort(oldestFirst)

export interface CarriedLine {
  /** Where it was agreed. */
  meeting: SupervisionMeeting
  line: AgreedLine
}

/** What was agreed at any meeting before this one and isn't done yet. */
export const carried = (meetings: Meetings, next: SupervisionMeeting): CarriedLine[] =>
  meetings
    .filter(({ date, created_at }) =>
      date === next.date ? created_at < next.created_at : date < next.date,
    )
    .flatMap((meeting) =>
      meeting.agreed.filter(({ done }) => !done).map((line) => ({ meeting, line })),
    )

/** Days between meetings when there is no rhythm yet. */
const USUAL_GAP = 14

/** A date for the next meeting, in the rhythm of the last ones; none while one is ahead. */
export function suggestNext(
  meetings: Meetings,
  today: string,
): { date: string; gap: number } | undefined {
  const now = parseDay(today)
  const days = meetings.flatMap(({ date }) => parseDay(date) ?? [])
  const last = days.at(-1)
  if (!now || !last || nextAhead(meetings, today)) return undefined
  const gaps = days
    .map((day, index) => daysUntil(day, days[index - 1] ?? day))
    .filter((gap) => gap > 0)
    .slice(-4)
    .sort((one, other) => one - other)
  const gap = gaps[Math.floor((gaps.length - 1) / 2)] ?? USUAL_GAP
  const later = Math.ceil(daysUntil(now, last) / gap) * gap
  const date = new Date(last.getFullYear(), last.getMonth(), last.getDate() + later)
  return { date: calendarDay(date), gap }
}
