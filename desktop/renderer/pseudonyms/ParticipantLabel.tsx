import { type SubmitEvent, useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Fold } from '../frame/controls/Fold'
import fields from '../frame/controls/fields.module.css'
import styles from './ParticipantLabel.module.css'

interface ParticipantLabelProps {
  stored: string
  onSave: (label: string) => void
}

/** What new transcripts call the participant. */
export function ParticipantLabel({ stored, onSave }: ParticipantLabelProps) {
  const [label, setLabel] = useState(stored)

  function save(event: SubmitEvent) {
    event.preventDefault()
    onSave(label)
  }

  return (
    <Fold title="Participant label for new interviews">
      <form onSubmit={save} className={styles.form}>
        <p id="participant-label-note">
          The speaker label new transcripts give the participant. Interviews you already have keep
          theirs.
        </p>
        <div className={fields.row}>
          <input
            className={fields.field}
            aria-label="Participant label for new interviews"
            aria-describedby="participant-label-note"
            placeholder="e.g. Participant A"
            autoComplete="off"
            value={label}
            onChange={(event) => setLabel(event.target.value)}
          />
          <button type="submit" className={buttons.button} disabled={label.trim() === stored}>
            Save
          </button>
        </div>
      </form>
    </Fold>
  )
}
