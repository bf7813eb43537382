import { useEffect, useEffectEvent, useState } from 'react'
import { calendarDay } from '../../../shared/plain/calendarDay'
import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Icon } from '../../frame/controls/Icon'
import { useToday } from '../../frame/timeOfDay'
import { ReadState } from '../../study/ReadState'
import { recordIn } from '../../study/recordIn'
import { useDiary, useSupervision } from '../../study/useStored'
import { useActions } from '../useActions'
import { MeetingList } from './MeetingList'
import { MeetingPage } from './MeetingPage'
import { MonthCalendar } from './MonthCalendar'
import { partFor, suggestNext, undated } from './meetings'
import { dayName, gapWords } from './meetingWords'
import { SupervisionDateDialog } from './SupervisionDateDialog'
import styles from './SupervisionView.module.css'
import { shownPage, UNDATED } from './shownPage'
import { UndatedPage } from './UndatedPage'

interface SupervisionViewProps {
  projectId: string
  interviewName: (transcriptId: string) => string
  /** The id of the meeting it opens on. */
  initialMeeting: string | undefined
  /** Given the id of the meeting that comes into view, or nothing. */
  onChosen: (meetingId: string | undefined) => void
  onOpenEntry: (entryId: string) => void
}

/** What is asked for a date: a new meeting, perhaps on a certain day, or one that is there. */
interface Dating {
  day?: string
  meeting?: SupervisionMeeting
}

/** Every supervision of a study, with what is brought to it and what came of it. */
export function SupervisionView(props: SupervisionViewProps) {
  const { projectId, interviewName, onOpenEntry } = props
  const supervision = useSupervision(projectId)
  const diary = useDiary(projectId)
  const today = calendarDay(useToday())
  const [chosen, choose] = useState(props.initialMeeting)
  const [dating, setDating] = useState<Dating>()
  const { act, tell, told } = useActions(projectId)

  const meetings = supervision.value?.meetings ?? []
  const entries = diary.value ?? []
  const waiting = undated(entries)
  const isRead = supervision.value !== undefined && diary.value !== undefined
  const page = shownPage(chosen, meetings, waiting.length, today)
  const meeting = recordIn(meetings, page)
  const offer = suggestNext(meetings, today)

  const tellChosen = useEffectEvent((id: string | undefined) => props.onChosen(id))
  useEffect(() => {
    if (isRead) tellChosen(meeting?.id)
  }, [isRead, meeting?.id])

  const place = (entry: DiaryEntry, { id, date }: SupervisionMeeting) =>
    act(
      `place ${entry.id}`,
      () =>
        api.supervision.place(projectId, entry.id, {
          meeting_id: id,
          part: partFor({ date }, today),
        }),
      { text: `Moved to ${dayName(date, today)}.`, change: 'Move supervision notes' },
    )

  return (
    <>
      {told}
      <ReadState of={[supervision, diary]} waiting="Opening your supervisions…" />
      <div className={styles.view}>
        <aside className={styles.side}>
          <MonthCalendar
            meetings={meetings}
            today={today}
            meeting={meeting}
            offered={offer?.date}
            onOpen={({ id }) => choose(id)}
            onPick={(day) => setDating({ day })}
          />
          <div className={styles.dates}>
            {offer && (
              <div className={styles.offer}>
                <p>
                  Your next supervision: <strong>{dayName(offer.date, today)}</strong>,{' '}
                  {gapWords(offer.gap)}?
                </p>
                <button
                  type="button"
                  className={buttons.button}
                  onClick={() =>
                    act('set', async () => {
                      const { id } = await api.supervision.add(projectId, { date: offer.date })
                      choose(id)
                    })
                  }
                >
                  Set it
                </button>
                <button
                  type="button"
                  className={buttons.quiet}
                  onClick={() => setDating({ day: offer.date })}
                >
                  Another day…
                </button>
              </div>
            )}
            <MeetingList
              meetings={meetings}
              today={today}
              undated={waiting.length}
              current={page}
              onChoose={choose}
            />
            {!offer && page !== undefined && (
              <button type="button" className={buttons.quiet} onClick={() => setDating({})}>
                <Icon name="plus" size={13} /> Set a supervision
              </button>
            )}
          </div>
        </aside>
        <div aria-live="polite" className={styles.page}>
          {meeting && (
            <MeetingPage
              key={meeting.id}
              projectId={projectId}
              meeting={meeting}
              meetings={meetings}
              entries={entries}
              today={today}
              interviewName={interviewName}
              act={act}
              onChange={() => setDating({ meeting })}
              onOpenEntry={onOpenEntry}
            />
          )}
          {page === UNDATED && (
            <UndatedPage
              entries={waiting}
              meetings={meetings}
              today={today}
              interviewName={interviewName}
              onPlace={place}
              onOpenEntry={onOpenEntry}
            />
          )}
          {isRead && page === undefined && (
            <EmptyState
              title="When is your next supervision?"
              action={
                <button type="button" className={buttons.primary} onClick={() => setDating({})}>
                  Set the date
                </button>
              }
            >
              Set its date, and whatever you want to bring gathers under it as you work: choose For
              supervision in Add a reflection, or in the diary’s writing box.
            </EmptyState>
          )}
        </div>
      </div>
      {dating && (
        <SupervisionDateDialog
          projectId={projectId}
          meeting={dating.meeting}
          suggestedDay={dating.day}
          supervisor={meetings.at(-1)?.with}
          onSaved={({ id }) => choose(id)}
          onRemoved={() => {
            choose(undefined)
            const day = dayName(dating.meeting?.date ?? '', today)
            tell({
              text: `Supervision on ${day} removed. What was written for it is kept, without a date.`,
              change: 'Remove a supervision',
            })
          }}
          onClose={() => setDating(undefined)}
        />
      )}
    </>
  )
}
