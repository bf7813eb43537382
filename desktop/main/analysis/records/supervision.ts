/*
 * Manages supervision meetings and the diary entries that belong to them. Meetings are in the
 * supervision file and notes in the diary, joined only by the meeting_id in an entry's link, where
 * an empty id means that the note waits for a date. Adding, moving or removing a meeting can
 * therefore write both files. Changes to a single meeting go through changeMeeting, and changes
 * across the diary through changeEntries, which writes only when an entry really changed.
 */
import { randomUUID } from 'node:crypto'
import { calendarDay, dayInWords, isCalendarDay } from '../../../shared/plain/calendarDay'
import { oneLine } from '../../../shared/plain/shortLabels'
import { textOf } from '../../../shared/plain/textOf'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import {
  agreedInWords,
  type MeetingPatch,
  type NewMeeting,
  nextAhead,
  SUPERVISION_AGREED_MAX,
  type SupervisionMeeting,
} from '../../../shared/records/supervision'
import { auditLog } from '../../store/auditTrail'
import { newRecord, patchRecord } from '../../store/storedRecords'
import type { ChangingStudy } from '../../store/writeRecords'
import {
  addDiaryEntry,
  findDiaryEntry,
  isLink,
  listDiary,
  tidyLink,
  updateDiaryEntry,
  writeDiary,
} from './diary'
import { isMeetingTime, readSupervision, supervisorOf, writeSupervision } from './supervisionFile'

/** What waits for a date is brought to the new meeting only when that is the next one ahead. */
export function addMeeting(projectId: ChangingStudy, input: NewMeeting): SupervisionMeeting {
  const { meetings } = readSupervision(projectId)
  // Without a supervisor in the input, the one of the last stored meeting is taken over; an empty
  // one given on purpose is not replaced.
  const meeting: SupervisionMeeting = newRecord({
    date: dayOf(input.date),
    time: timeOf(input.time),
    with: input.with === undefined ? (meetings.at(-1)?.with ?? '') : supervisorOf(input.with),
    discussed: [],
    agreed: [],
  })
  const planned = writeSupervision(projectId, [...meetings, meeting])
  // Compared by identity, so this works only while writeSupervision returns the very objects it
  // was given.
  if (nextAhead(planned, calendarDay()) === meeting) {
    // Waiting entries of the part 'notes' stay where they are, since they tell of a meeting that
    // has already been.
    moveNotes(projectId, meeting.id, (link) => !link.meeting_id && link.part === 'bring')
  }
  auditLog(projectId, `supervision set for ${meeting.date}`)
  return meeting
}

/** Its notes stay, and wait for a date again; what was agreed becomes one of them. */
export function removeMeeting(projectId: ChangingStudy, meetingId: string): void {
  const { meetings } = readSupervision(projectId)
  // Throws for an unknown id before anything is written.
  const meeting = findMeeting(meetings, meetingId)
  // Takes the notes off the meeting while its id is still known. This and the new entry below are
  // separate writes to the diary, each starting from a fresh read.
  moveNotes(projectId, '', (link) => link.meeting_id === meetingId)
  if (meeting.agreed.length > 0) {
    addDiaryEntry(projectId, {
      title: `Agreed on ${dayInWords(meeting.date)}`,
      text: agreedInWords(meeting.agreed),
      tags: ['supervision'],
      supervision: { meeting_id: '', part: 'notes' },
    })
  }
  writeSupervision(
    projectId,
    meetings.filter((other) => other !== meeting),
  )
  auditLog(projectId, `supervision of ${meeting.date} removed`)
}

function moveNotes(
  projectId: ChangingStudy,
  meeting_id: string,
  moves: (link: SupervisionLink) => boolean,
): void {
  changeEntries(projectId, (entry) => {
    const { supervision } = entry
    // The link keeps its part: only the meeting changes.
    const isMoved = supervision && moves(supervision)
    return isMoved ? patchRecord(entry, { supervision: { ...supervision, meeting_id } }) : entry
  })
}

function changeEntries(projectId: ChangingStudy, change: (entry: DiaryEntry) => DiaryEntry): void {
  const entries = listDiary(projectId)
  const changed = entries.map(change)
  // Relies on the callback returning the same object for an entry it leaves alone. A copy, even an
  // equal one, would cause a write.
  if (changed.some((entry, index) => entry !== entries[index])) writeDiary(projectId, changed)
}

/** The notes of a meeting stay with it when its day changes, and are called after the new one. */
export function updateMeeting(
  projectId: ChangingStudy,
  meetingId: string,
  { date, time, with: supervisor, discussed }: MeetingPatch,
): SupervisionMeeting {
  // Has to be read before the change, as the old day is needed to recognise the old titles.
  const earlier = findMeeting(readSupervision(projectId).meetings, meetingId).date
  // Only fields that are given are changed. An empty time counts as given and clears the stored
  // one. The checks run before the file is written, so a bad day or time leaves the meeting as it
  // was.
  const meeting = changeMeeting(projectId, meetingId, () => ({
    ...(date !== undefined && { date: dayOf(date) }),
    ...(time !== undefined && { time: timeOf(time) }),
    ...(supervisor !== undefined && { with: supervisorOf(supervisor) }),
    ...(discussed !== undefined && { discussed: discussedIds(discussed) }),
  }))
  if (meeting.date !== earlier) {
    const isCurrentYear = meeting.date.slice(0, 4) === calendarDay().slice(0, 4)
    // The list holds the title with the year first and without it second. For a meeting moved into
    // 2027, a current year of 2027 picks the second, and a current year of 2026 the first.
    const [title] = notesTitles(meeting.date).slice(isCurrentYear ? 1 : 0)
    // Both forms are looked for, because the year may have turned since the note was written.
    const titles = notesTitles(earlier)
    changeEntries(projectId, (entry) => {
      // A note with a title of its own keeps it, even though it belongs to the meeting.
      const isOwn = entry.supervision?.meeting_id === meetingId && titles.includes(entry.title)
      return isOwn ? patchRecord(entry, { title }) : entry
    })
  }
  return meeting
}

/** What notes are called that are written in a meeting's own box: with the year, or without while it is the current one. */
function notesTitles(day: string): string[] {
  const words = `Notes from ${dayInWords(day)}`
  // If the words do not end in a four-digit year, both titles are the same.
  return [words, words.replace(/ \d{4}$/, '')]
}

function changeMeeting(
  projectId: ChangingStudy,
  meetingId: string,
  change: (meeting: SupervisionMeeting, now: string) => Partial<SupervisionMeeting>,
): SupervisionMeeting {
  const { meetings } = readSupervision(projectId)
  const stored = findMeeting(meetings, meetingId)
  // One moment serves the whole change: agree uses it as created_at for its new line, and it
  // becomes the meeting's updated_at.
  const updated_at = new Date().toISOString()
  // The callback runs before the write, so whatever it throws leaves the file untouched. Its
  // result is laid over the stored meeting, and fields it does not return stay.
  const meeting = { ...stored, ...change(stored, updated_at), updated_at }
  writeSupervision(projectId, meetings.with(meetings.indexOf(stored), meeting))
  return meeting
}

function findMeeting(
  meetings: readonly SupervisionMeeting[],
  meetingId: string,
): SupervisionMeeting {
  // Returns the object from the given list, not a copy; callers rely on this when they look it up
  // again by identity.
  const meeting = meetings.find(({ id }) => id === meetingId)
  if (!meeting) throw new Error('That supervision is no longer in this study.')
  return meeting
}

/** Files a diary entry under a meeting or, without one, with what waits for a date. */
export function placeEntry(
  projectId: ChangingStudy,
  entryId: string,
  link: SupervisionLink,
): DiaryEntry {
  if (!isLink(link)) {
    throw new Error('Choose what the note is: something to bring, or notes from a supervision.')
  }
  const supervision = tidyLink(link)
  if (supervision.meeting_id) {
    // An unknown meeting is refused here. Without this check, updateDiaryEntry would quietly file
    // the note as waiting.
    findMeeting(readSupervision(projectId).meetings, supervision.meeting_id)
  }
  // A missing entry gives an empty list for now; updateDiaryEntry then throws.
  const tags = findDiaryEntry(projectId, entryId)?.tags ?? []
  // The tag is added once, behind the others, so filing an entry again does not repeat it.
  const filed = tags.includes('supervision') ? tags : [...tags, 'supervision']
  return updateDiaryEntry(projectId, entryId, { supervision, tags: filed })
}

/**
 * New lines go to the end and start out not done. A blank text throws before anything is written.
 */
export const agree = (
  projectId: ChangingStudy,
  meetingId: string,
  text: unknown,
): SupervisionMeeting =>
  changeMeeting(projectId, meetingId, ({ agreed }, created_at) => ({
    agreed: [...agreed, { id: randomUUID(), text: agreedText(text), done: false, created_at }],
  }))

export const tickAgreed = (
  projectId: ChangingStudy,
  meetingId: string,
  agreedId: string,
  done: boolean,
): SupervisionMeeting =>
  changeMeeting(projectId, meetingId, ({ agreed }) => {
    // Without this check, a tick on a line that has gone would seem to succeed.
    if (!agreed.some(({ id }) => id === agreedId)) {
      throw new Error('That agreed line is no longer there.')
    }
    return { agreed: agreed.map((line) => (line.id === agreedId ? { ...line, done } : line)) }
  })

/**
 * Removing a line that has already gone is no error, unlike ticking it, but the meeting still gets
 * a new updated_at.
 */
export const unagree = (
  projectId: ChangingStudy,
  meetingId: string,
  agreedId: string,
): SupervisionMeeting =>
  changeMeeting(projectId, meetingId, ({ agreed }) => ({
    agreed: agreed.filter(({ id }) => id !== agreedId),
  }))

function dayOf(value: unknown): string {
  const day = textOf(value).trim()
  if (!isCalendarDay(day)) throw new Error('Choose a day for the supervision.')
  return day
}

function timeOf(value: unknown): string {
  const time = textOf(value).trim()
  // A blank time is allowed and stored as an empty string, for a meeting without a set hour.
  if (time && !isMeetingTime(time)) {
    throw new Error('Give the time as hours and minutes, such as 14:00.')
  }
  return time
}

function agreedText(value: unknown): string {
  // Checked after shortening to one line, so the test is on the text that will be stored.
  const text = oneLine(value, SUPERVISION_AGREED_MAX)
  if (!text) throw new Error('Write what was agreed first.')
  return text
}

function discussedIds(value: unknown): string[] {
  if (!Array.isArray(value)) throw new Error('What was talked through could not be saved.')
  // Other values than strings are dropped and repeats collapse in order of first appearance: ['a',
  // 3, 'b', 'a'] becomes ['a', 'b']. Whether the ids still exist is not checked.
  return [...new Set(value.filter((id) => typeof id === 'string'))]
}
