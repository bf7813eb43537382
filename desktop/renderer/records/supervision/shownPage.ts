import { nextAhead, type SupervisionMeeting } from '../../../shared/records/supervision'
import { lastPast } from './meetings'

/** The page of the notes that wait for a date, among the ids of meetings. */
export const UNDATED = ''

/** What is in view: what was chosen while it is there, else what is nearest to today; nothing when there is none. */
export function shownPage(
  chosen: string | undefined,
  meetings: readonly SupervisionMeeting[],
  undated: number,
  today: string,
): string | undefined {
  const isThere = chosen === UNDATED ? undated > 0 : meetings.some(({ id }) => id === chosen)
  if (isThere) return chosen
  const meeting = nextAhead(meetings, today) ?? lastPast(meetings, today)
  return meeting?.id ?? (undated > 0 ? UNDATED : undefined)
}
