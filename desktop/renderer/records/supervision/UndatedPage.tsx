/*
 * Lists the supervision notes that have no meeting and, once at least one meeting exists, gives
 * each note a control for moving it to one. Choosing a meeting runs `place`, which sends the new
 * link through `act`. The component holds no state of its own, so a moved note leaves the list
 * when the parent passes new entries.
 */
import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import { Section } from '../../frame/controls/Section'
import { GiveADate } from './GiveADate'
import { partFor } from './meetings'
import { dayName } from './meetingWords'
import { NoteRow } from './NoteRow'
import type { MeetingPartProps } from './ToBring'

/** Notes for supervision that belong to no meeting yet. */
export function UndatedPage(props: Omit<MeetingPartProps, 'meeting'>) {
  const { projectId, entries, meetings, today, interviewName, act, onOpenEntry } = props
  // The part isn't asked for but follows from the date: with today at 2025-03-04, a meeting on
  // 2025-03-05 takes the note as 'bring' and one on 2025-02-04 takes it as 'notes'.
  const place = (entry: DiaryEntry, meeting: SupervisionMeeting) =>
    act(
      `place ${entry.id}`,
      () =>
        api.supervision.place(projectId, entry.id, {
          meeting_id: meeting.id,
          part: partFor(meeting, today),
        }),
      `Moved to ${dayName(meeting.date, today)}.`,
    )
  return (
    <Section
      title="Earlier notes, no date"
      hint="Supervision notes from before supervisions had dates, and anything waiting for the next date you set."
    >
      <ul>
        {entries.map((entry) => (
          <NoteRow
            key={entry.id}
            entry={entry}
            facts={factsOf(entry, interviewName)}
            after={
              meetings.length > 0 && (
                <GiveADate
                  meetings={meetings}
                  today={today}
                  onChoose={(meeting) => place(entry, meeting)}
                />
              )
            }
            onOpenEntry={onOpenEntry}
          />
        ))}
      </ul>
    </Section>
  )
}

/**
 * Parts that don't apply are falsy and drop out before the join, so they leave no stray separator.
 * A note known by its tag alone, with no link and no transcript, shows just its date.
 */
const factsOf = (
  { supervision, transcript_id, created_at }: DiaryEntry,
  interviewName: (transcriptId: string) => string,
): string =>
  [
    supervision?.part === 'bring' && 'Waiting to be brought',
    transcript_id && interviewName(transcript_id),
    new Date(created_at).toLocaleDateString('en-GB', {
      day: 'numeric',
      month: 'short',
      year: 'numeric',
    }),
  ]
    .filter(Boolean)
    .join(' · ')
