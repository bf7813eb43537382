/*
 * Builds the places a supervision note can be linked to: meetings ahead in their stored order,
 * then the last past one, then waiting without a date, then asking for another date. The final two
 * don't depend on the meetings, so the list is never empty.
 */
import type { SupervisionLink } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { ahead, lastPast } from './meetings'
import { dayName, nearWords } from './meetingWords'

export interface SupervisionChoice {
  /**
   * Joins the meeting's id and the part, because today's meeting is offered once for each part and
   * its id alone would appear twice.
   */
  key: string
  label: string
  hint: string
  /** None for the choice that asks for another date. */
  link?: SupervisionLink
}

/**
 * Counts meetings, not choices: when one of the four is today, they give five.
 */
const MOST_AHEAD = 4

/** Where a note for supervision can go. */
export function choicesFor(
  meetings: readonly SupervisionMeeting[],
  today: string,
): SupervisionChoice[] {
  const choice = (
    { id, date }: SupervisionMeeting,
    part: SupervisionLink['part'],
    hint: string,
  ): SupervisionChoice => {
    // Empty for a day beyond tomorrow, and the `&&` in the label then adds no brackets.
    const near = nearWords(date, today)
    return {
      key: `${id}:${part}`,
      label: `${dayName(date, today)}${near && ` (${near})`}`,
      hint,
      link: { meeting_id: id, part },
    }
  }
  const last = lastPast(meetings, today)
  return [
    ...ahead(meetings, today)
      .slice(0, MOST_AHEAD)
      .flatMap((meeting, index) => [
        choice(meeting, 'bring', index === 0 ? 'Next · to bring' : 'To bring'),
        ...(meeting.date === today ? [choice(meeting, 'notes', 'Today · notes from it')] : []),
      ]),
    ...(last ? [choice(last, 'notes', 'Last · notes from it')] : []),
    {
      key: 'none',
      label: 'No date yet',
      hint: 'Waits until you set one',
      link: { meeting_id: '', part: 'bring' },
    },
    { key: 'another', label: 'Another date…', hint: 'Set a supervision for it' },
  ]
}
