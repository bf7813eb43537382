/*
 * Puts the dates of a study at the side and one page next to them: a meeting, the notes without a
 * date, or an invitation to set one. Which page it is gets worked out at each render from the
 * choice, the stored meetings and the number of waiting notes. Setting an offered day, saving in
 * the dialog and removing a meeting all end in goTo, which changes the choice and sends the focus
 * after it.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { calendarDay } from '../../../shared/plain/calendarDay'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { useToday } from '../../frame/timeOfDay'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { ReadState } from '../../study/ReadState'
import { recordIn } from '../../study/recordIn'
import { useDiary, useSupervision } from '../../study/useStored'
import { useActions } from '../useActions'
import { forgetGoneLines } from './lineDrafts'
import { MeetingPage } from './MeetingPage'
import { undated } from './meetings'
import { dayName } from './meetingWords'
import { SupervisionDateDialog } from './SupervisionDateDialog'
import { SupervisionDates } from './SupervisionDates'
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

/**
 * Finds the current entry by its attributes. Markup that loses data-meetings or aria-current also
 * loses the focus that goTo gives.
 */
const CURRENT_PAGE = '[data-meetings] [aria-current]'

/** Every supervision of a study, with what is brought to it and what came of it. */
export function SupervisionView(props: SupervisionViewProps) {
  const { projectId } = props
  const supervision = useSupervision(projectId)
  const diary = useDiary(projectId)
  const today = calendarDay(useToday())
  // The prop counts for the first render only; a later change of it does not move the view.
  const [chosen, choose] = useState(props.initialMeeting)
  // Undefined keeps the dialog closed. An empty object asks for a new date, one with a day
  // suggests that day, and one with a meeting changes that meeting.
  const [dating, setDating] = useState<{ day?: string; meeting?: SupervisionMeeting }>()
  const { act, tell, told } = useActions(projectId)
  const steady = useSteadyFocus<HTMLDivElement>()
  const focusSoon = useFocusSoon()

  const meetings = supervision.value?.meetings ?? []
  const entries = diary.value ?? []
  const waiting = undated(entries)
  // Undefined means not read yet, unlike an empty list. Without the difference, the invitation to
  // set a date would show while the records are still loading.
  const isRead = supervision.value !== undefined && diary.value !== undefined
  const page = shownPage(chosen, meetings, waiting.length, today)
  const meeting = recordIn(meetings, page)

  /** For what was done with a control that may be gone by now: the focus goes to the page that follows. */
  function goTo(next: string | undefined) {
    choose(next)
    // The element is looked up in a function, since the new choice has not been rendered at this
    // point and the old page is still the current one.
    focusSoon(() => document.querySelector<HTMLElement>(CURRENT_PAGE))
  }

  // Waits for a list that was really read. The empty fallback above would look as if no meeting
  // were left, and begun lines could be forgotten for it.
  useEffect(() => {
    if (supervision.value) forgetGoneLines(projectId, supervision.value.meetings)
  }, [projectId, supervision.value])

  // An effect event calls the latest onChosen without being a dependency, so a parent that passes
  // a new function at each render does not set off the effect below.
  const tellChosen = useEffectEvent((id: string | undefined) => props.onChosen(id))
  // Also reports undefined, as when the notes without a date are in view.
  useEffect(() => {
    if (isRead) tellChosen(meeting?.id)
  }, [isRead, meeting?.id])

  const { interviewName, onOpenEntry } = props
  const common = { projectId, meetings, today, interviewName, act, onOpenEntry }
  return (
    <>
      {told}
      <ReadState of={[supervision, diary]} waiting="Opening your supervisions…" />
      <div className={styles.view}>
        <SupervisionDates
          meetings={meetings}
          today={today}
          undated={waiting.length}
          page={page}
          onChoose={choose}
          onSet={(date) =>
            act('set', async () => goTo((await api.supervision.add(projectId, { date })).id))
          }
          onDate={(day) => setDating({ day })}
        />
        <div {...steady} aria-live="polite" className={styles.page}>
          {meeting && (
            <MeetingPage
              key={meeting.id}
              {...common}
              meeting={meeting}
              entries={entries}
              onChange={() => setDating({ meeting })}
            />
          )}
          {page === UNDATED && <UndatedPage {...common} entries={waiting} />}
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
          onSaved={({ id }) => goTo(id)}
          onRemoved={() => {
            // The removed meeting is no longer the choice, so shownPage decides what follows.
            // dating is the value of this render, so the day can still be named after the dialog's
            // state is cleared.
            goTo(undefined)
            const day = dayName(dating.meeting?.date ?? '', today)
            tell(`Supervision on ${day} removed. What was written for it is kept, without a date.`)
          }}
          onClose={() => setDating(undefined)}
        />
      )}
    </>
  )
}
