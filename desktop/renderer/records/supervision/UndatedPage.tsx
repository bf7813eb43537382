import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { Section } from '../../frame/controls/Section'
import { GiveADate } from './GiveADate'
import { NoteRow } from './NoteRow'

interface UndatedPageProps {
  entries: readonly DiaryEntry[]
  meetings: readonly SupervisionMeeting[]
  today: string
  interviewName: (transcriptId: string) => string
  onPlace: (entry: DiaryEntry, meeting: SupervisionMeeting) => void
  onOpenEntry: (entryId: string) => void
}

/** Notes for supervision that belong to no meeting yet. */
export const UndatedPage = (props: UndatedPageProps) => (
  <Section
    title="Earlier notes, no date"
    hint="Supervision notes from before supervisions had dates, and anything waiting for the next date you set."
  >
    <ul>
      {props.entries.map((entry) => (
        <NoteRow
          key={entry.id}
          entry={entry}
          facts={factsOf(entry, props.interviewName)}
          after={
            props.meetings.length > 0 && (
              <GiveADate
                meetings={props.meetings}
                today={props.today}
                onChoose={(meeting) => props.onPlace(entry, meeting)}
              />
            )
          }
          onOpenEntry={props.onOpenEntry}
        />
      ))}
    </ul>
  </Section>
)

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
