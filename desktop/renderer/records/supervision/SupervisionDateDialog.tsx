/*
 * Holds a form for the day, time and company of a supervision, and stores it as a new meeting or
 * as a change to the given one. All edits stay in a local draft until they are saved, and the day
 * alone decides whether that is possible. Saving and removing take the same path: the api is
 * called, the caller is told, and the dialog closes last. If the call fails, the dialog stays open
 * with the draft in it.
 */
import { useState } from 'react'
import { calendarDay } from '../../../shared/plain/calendarDay'
import { SUPERVISION_WITH_MAX, type SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { FormDialog } from '../../frame/dialogs/FormDialog'
import { useAttempt } from '../../frame/saving/useAttempt'
import { parseDay } from '../../projects/studyDate/deadlineWords'
import { dayName, meetingDetails, nearWords } from './meetingWords'
import styles from './SupervisionDateDialog.module.css'

interface SupervisionDateDialogProps {
  projectId: string
  /** The one to change; else a new one is set. */
  meeting?: SupervisionMeeting
  /**
   * Only the first value counts, as the draft is made once. It is ignored when there is a meeting
   * to change.
   */
  suggestedDay?: string
  /** Whom the last one was with. */
  supervisor?: string
  /**
   * Gets the meeting as the api answers it, not the draft, and is called before onClose.
   */
  onSaved: (meeting: SupervisionMeeting) => void
  onRemoved?: () => void
  onClose: () => void
}

/** Sets, changes or removes a supervision. */
export function SupervisionDateDialog(props: SupervisionDateDialogProps) {
  const { projectId, meeting, suggestedDay = '', supervisor = '', onClose } = props
  // Time and company are texts and never undefined, so the inputs stay controlled. A meeting whose
  // company is '' keeps that, as ?? passes over only null and undefined; the supervisor is filled
  // in for a new one.
  const [draft, setDraft] = useState({
    date: meeting?.date ?? suggestedDay,
    time: meeting?.time ?? '',
    with: meeting?.with ?? supervisor,
  })
  const { isBusy: busy, error, attempt } = useAttempt()
  // A date input gives '' while its day is incomplete. There is then no preview, and saving is
  // off.
  const isDay = parseDay(draft.date) !== null

  // onClose must come after the wait. A change that throws skips it, and the error from useAttempt
  // is shown in the form.
  const send = (change: () => Promise<void>) =>
    attempt(async () => {
      await change()
      onClose()
    })

  const save = () =>
    send(async () =>
      props.onSaved(
        meeting
          ? await api.supervision.update(projectId, meeting.id, draft)
          : await api.supervision.add(projectId, draft),
      ),
    )

  // Takes the meeting as an argument, since the button that calls it exists only when there is
  // one. onRemoved is told only after the api has removed it.
  const remove = ({ id }: SupervisionMeeting) =>
    send(async () => {
      await api.supervision.remove(projectId, id)
      props.onRemoved?.()
    })

  // The name is both the key to read and the key to write, so each input changes its own part of
  // the draft and leaves the other two.
  const field = (name: keyof typeof draft) => ({
    className: fields.field,
    value: draft[name],
    onChange: ({ target }: { target: HTMLInputElement }) =>
      setDraft((now) => ({ ...now, [name]: target.value })),
  })

  return (
    <FormDialog
      title={meeting ? 'Change the supervision' : 'A supervision'}
      about="What you bring to it and what comes of it are kept with this date, in the Reflexive diary."
      preview={isDay && <MeetingInWords {...draft} />}
      error={error}
      aside={
        meeting && (
          <button
            type="button"
            className={buttons.quiet}
            title="Everything written for it stays in the diary, without a date"
            disabled={busy}
            onClick={() => remove(meeting)}
          >
            Remove this supervision
          </button>
        )
      }
      save={meeting ? 'Save' : 'Set the date'}
      canSave={isDay && !busy}
      onSave={save}
      onClose={onClose}
    >
      <div className={styles.when}>
        <label className={fields.group}>
          <span className={fields.label}>Day</span>
          <input type="date" required max="9999-12-31" {...field('date')} />
        </label>
        <label className={fields.group}>
          <span className={fields.label}>
            Time <IfYouLike />
          </span>
          <input type="time" {...field('time')} />
        </label>
      </div>
      <label className={fields.group}>
        <span className={fields.label}>
          With <IfYouLike />
        </span>
        <input
          maxLength={SUPERVISION_WITH_MAX}
          placeholder="Your supervisor, the research team…"
          autoComplete="off"
          {...field('with')}
        />
      </label>
    </FormDialog>
  )
}

const IfYouLike = () => <span className={text.small}>if you like</span>

/**
 * Reads the draft back in words before it is stored. It is shown only for a valid day, so the date
 * can be put into words here.
 */
function MeetingInWords({
  date,
  time,
  with: supervisor,
}: Pick<SupervisionMeeting, 'date' | 'time' | 'with'>) {
  const today = calendarDay()
  // Either can be empty and then adds nothing, not even a dot. The company is trimmed, so that
  // spaces alone don't count as a name.
  const asides = [nearWords(date, today), meetingDetails({ time, with: supervisor.trim() })]
  return (
    <>
      {dayName(date, today)}
      <span className={text.small}>{asides.map((aside) => aside && ` · ${aside}`).join('')}</span>
    </>
  )
}
