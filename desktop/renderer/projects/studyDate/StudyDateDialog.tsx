import { type RefObject, type SubmitEvent, useId, useLayoutEffect, useRef, useState } from 'react'
import { PROJECT_DEADLINE_LABEL_MAX } from '../../../shared/plain/shortLabels'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { controlsIn } from '../../frame/controlsIn'
import dialogs from '../../frame/dialogs/dialogs.module.css'
import { giveFocusBack, returnTarget } from '../../frame/dialogs/returnFocus'
import { Veil } from '../../frame/dialogs/Veil'
import { friendlyError } from '../../frame/errorWords'
import { DeadlineLine } from './DeadlineLine'
import { parseDay } from './deadlineWords'
import styles from './StudyDateDialog.module.css'

interface StudyDateDialogProps {
  projectId: string
  title: string
  date: string | null
  label: string | null
  onClose: () => void
}

/** Sets, changes or removes the one date of a study. */
export function StudyDateDialog(props: StudyDateDialogProps) {
  const { projectId, title, onClose } = props
  const [held] = useState(() => parseDay(props.date) !== null)
  const [label, setLabel] = useState(props.label ?? '')
  const [date, setDate] = useState(props.date ?? '')
  const [saving, setSaving] = useState(false)
  const [error, setError] = useState('')
  const box = useRef<HTMLDivElement>(null)
  const id = useId()
  const isDay = parseDay(date) !== null

  useFocusInside(box)

  async function save(day: string | null, due: string | null) {
    setSaving(true)
    setError('')
    try {
      await api.project.setDeadline(projectId, day, due)
      onClose()
    } catch (failure) {
      setError(friendlyError(failure))
    }
    setSaving(false)
  }

  function submit(event: SubmitEvent) {
    event.preventDefault()
    if (isDay && !saving) void save(date, label.trim() || null)
  }

  return (
    <Veil onPressBeside={onClose} onEscape={onClose}>
      <div
        ref={box}
        role="dialog"
        aria-modal="true"
        aria-labelledby={`${id}-title`}
        tabIndex={-1}
        className={dialogs.prompt}
      >
        <h3 id={`${id}-title`} className={dialogs.title}>
          {held ? 'Change the date' : 'A date for this study'}
        </h3>
        <p className={dialogs.body}>
          Shown in words beside “{title}” in your lists and on its overview, never inside the
          analysis.
        </p>
        <form onSubmit={submit} className={styles.form}>
          <div className={fields.group}>
            <label htmlFor={`${id}-label`} className={fields.label}>
              What is due
            </label>
            <input
              id={`${id}-label`}
              className={fields.field}
              maxLength={PROJECT_DEADLINE_LABEL_MAX}
              placeholder="Submission, a draft for supervision…"
              autoComplete="off"
              value={label}
              onChange={(event) => setLabel(event.target.value)}
            />
          </div>
          <div className={fields.group}>
            <label htmlFor={`${id}-date`} className={fields.label}>
              Date
            </label>
            <input
              id={`${id}-date`}
              type="date"
              required
              max="9999-12-31"
              className={fields.field}
              value={date}
              onChange={(event) => setDate(event.target.value)}
            />
          </div>
          <p className={styles.preview} aria-live="polite">
            {isDay && <DeadlineLine date={date} label={label} />}
          </p>
          <Failure error={error} />
          <div className={styles.buttons}>
            {held && (
              <button
                type="button"
                className={buttons.quiet}
                disabled={saving}
                onClick={() => save(null, null)}
              >
                Remove date
              </button>
            )}
            <span className={styles.gap} />
            <button type="button" className={buttons.button} onClick={onClose}>
              Cancel
            </button>
            <button type="submit" className={buttons.primary} disabled={!isDay || saving}>
              Save date
            </button>
          </div>
        </form>
      </div>
    </Veil>
  )
}

/** The first field has the focus; afterwards it is back where the dialog was asked for. */
function useFocusInside(box: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const asked = returnTarget()
    controlsIn(box.current)[0]?.focus()
    return () => giveFocusBack(asked)
  }, [box])
}
