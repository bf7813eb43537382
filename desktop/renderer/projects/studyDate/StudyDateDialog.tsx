/*
 * Edits a study's one date and what is due then. Both fields live in local state as typed, and
 * whether the date is a real day decides over the preview and the save button. Saving and removing
 * share one path, which closes the dialog only once the API has taken the change; a refusal leaves
 * it open with its error and the typed values.
 */
import { useState } from 'react'
import { PROJECT_DEADLINE_LABEL_MAX } from '../../../shared/plain/shortLabels'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { FormDialog } from '../../frame/dialogs/FormDialog'
import { useAttempt } from '../../frame/saving/useAttempt'
import { DeadlineLine } from './DeadlineLine'
import { parseDay } from './deadlineWords'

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
  // Settled once at opening, so the title and “Remove date” go by the date that came in and don't
  // change while another is typed. A date that can't be read counts as none.
  const [held] = useState(() => parseDay(props.date) !== null)
  const [label, setLabel] = useState(props.label ?? '')
  const [date, setDate] = useState(props.date ?? '')
  const { isBusy: saving, error, attempt } = useAttempt()
  // A date input gives an empty text while its day is incomplete; parseDay answers null to that,
  // and nothing can be saved.
  const isDay = parseDay(date) !== null

  // Two nulls remove the date. The form sends the label trimmed, or null if it was blank: “
  // Submission ” goes out as “Submission”.
  const save = (day: string | null, due: string | null) =>
    attempt(async () => {
      // Has to be awaited: a rejection then skips onClose and reaches attempt, whose error the
      // dialog shows.
      await api.project.setDeadline(projectId, day, due)
      onClose()
    })

  return (
    <FormDialog
      title={held ? 'Change the date' : 'A date for this study'}
      about={`Shown in words beside “${title}” in your lists and on its overview, never inside the analysis.`}
      preview={isDay && <DeadlineLine date={date} label={label} />}
      error={error}
      aside={
        held && (
          <button
            type="button"
            className={buttons.quiet}
            disabled={saving}
            onClick={() => save(null, null)}
          >
            Remove date
          </button>
        )
      }
      save="Save date"
      canSave={isDay && !saving}
      onSave={() => save(date, label.trim() || null)}
      onClose={onClose}
    >
      <label className={fields.group}>
        <span className={fields.label}>What is due</span>
        <input
          className={fields.field}
          maxLength={PROJECT_DEADLINE_LABEL_MAX}
          placeholder="Submission, a draft for supervision…"
          autoComplete="off"
          value={label}
          onChange={(event) => setLabel(event.target.value)}
        />
      </label>
      <label className={fields.group}>
        <span className={fields.label}>Date</span>
        <input
          type="date"
          required
          max="9999-12-31"
          className={fields.field}
          value={date}
          onChange={(event) => setDate(event.target.value)}
        />
      </label>
    </FormDialog>
  )
}
