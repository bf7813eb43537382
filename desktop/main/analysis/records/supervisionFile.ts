/*
 * Reads a study's supervision meetings from their JSON file and writes them back. What is read
 * counts as unknown: meetings and agreed lines are checked one by one, and a failing one becomes
 * an empty list, which flatMap drops while the rest stays. Both directions sort, so callers and
 * the file have the meetings in the same order.
 */
import { byText } from '../../../shared/plain/byText'
import { oneLine } from '../../../shared/plain/shortLabels'
import { textOf } from '../../../shared/plain/textOf'
import {
  type AgreedLine,
  SUPERVISION_WITH_MAX,
  type SupervisionFile,
  type SupervisionMeeting,
} from '../../../shared/records/supervision'
import { SUPERVISION_FILE } from '../../../shared/study/analysisFileNames'
import { supervisionPath } from '../../store/analysisFolder'
import { isRecord, readJson } from '../../store/jsonFiles'
import { type ChangingStudy, writeRecords } from '../../store/writeRecords'
import { isText } from '../studio/recordChecks'

/** Meetings without a day are passed over, and leave the file with the next write. */
export function readSupervision(projectId: string): SupervisionFile {
  // A missing list, or a file that holds something other than a record, gives no meetings.
  const stored = readJson<unknown>(supervisionPath(projectId), null)
  const meetings = isRecord(stored) ? listOf(stored.meetings) : []
  return { version: 1, meetings: inOrder(meetings.flatMap(readMeeting)) }
}

/** Answers the meetings in their order. */
export function writeSupervision(
  projectId: ChangingStudy,
  unsorted: readonly SupervisionMeeting[],
): SupervisionMeeting[] {
  const meetings = inOrder(unsorted)
  const file: SupervisionFile = { version: 1, meetings }
  writeRecords(projectId, SUPERVISION_FILE, file)
  return meetings
}

function readMeeting(stored: unknown): SupervisionMeeting[] {
  if (!isRecord(stored) || !isText(stored.id)) return []
  const { id, date, time } = stored
  // The pattern looks at the shape alone: '2025-02-30' passes, 'in March' does not.
  if (!isText(date) || !/^\d{4}-\d\d-\d\d$/.test(date)) return []
  const created_at = textOf(stored.created_at)
  return [
    {
      id,
      date,
      time: isMeetingTime(time) ? time : '',
      with: supervisorOf(stored.with),
      discussed: listOf(stored.discussed).filter(isText),
      agreed: listOf(stored.agreed).flatMap((line) => readAgreedLine(line, created_at)),
      created_at,
      updated_at: textOf(stored.updated_at),
    },
  ]
}

function readAgreedLine(stored: unknown, meetingCreated: string): AgreedLine[] {
  if (!isRecord(stored) || !isText(stored.id) || !isText(stored.text)) return []
  const { id, text, done, created_at } = stored
  // Nothing but a stored true counts as done. A line without a creation time of its own takes that
  // of its meeting.
  return [{ id, text, done: done === true, created_at: textOf(created_at) || meetingCreated }]
}

/** A meeting without a time comes before the others of its day. */
const inOrder = (meetings: readonly SupervisionMeeting[]): SupervisionMeeting[] =>
  meetings.toSorted(byText(({ date, time, created_at }) => `${date} ${time} ${created_at}`))

/**
 * '09:30' passes, '9:30' and '24:00' do not. Two digits for the hour keep times in order when they
 * are sorted as text.
 */
export const isMeetingTime = (value: unknown): value is string =>
  isText(value) && /^([01]\d|2[0-3]):[0-5]\d$/.test(value)

export const supervisorOf = (value: unknown): string => oneLine(value, SUPERVISION_WITH_MAX) ?? ''

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
