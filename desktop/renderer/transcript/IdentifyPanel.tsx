import { type Ref, useId, useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Icon } from '../frame/controls/Icon'
import styles from './IdentifyPanel.module.css'

interface IdentifyPanelProps {
  /** The speakers were identified before. */
  isRepeated: boolean
  onStart: (speakers: number) => void
  onCancel: () => void
  /** The choice of how many people speak. */
  countRef: Ref<HTMLSelectElement>
}

/** Asks what the identification of speakers needs to know. */
export function IdentifyPanel({ isRepeated, onStart, onCancel, countRef }: IdentifyPanelProps) {
  const [speakers, setSpeakers] = useState(2)
  const countId = useId()
  return (
    <section className={styles.panel}>
      <h2>{isRepeated ? 'Retry speaker identification' : 'Identify speakers'}</h2>
      <p>
        Runs on the existing transcript: no re-transcription. Best for interviews with an
        interviewer and participant; you can correct and rename speakers afterwards.
      </p>
      <p className={styles.time}>
        <Icon name="clock" /> The whole recording is analysed on this computer: usually much quicker
        than the recording itself. You can keep working while it runs.
      </p>
      <div className={styles.controls}>
        <label htmlFor={countId}>How many people are speaking?</label>
        <select
          ref={countRef}
          id={countId}
          className={fields.field}
          value={speakers}
          onChange={({ target }) => setSpeakers(Number(target.value))}
        >
          <option value={2}>2: interviewer and participant</option>
          <option value={3}>3</option>
          <option value={4}>4</option>
        </select>
        <button type="button" className={buttons.primary} onClick={() => onStart(speakers)}>
          Start
        </button>
        <button type="button" className={buttons.quiet} onClick={onCancel}>
          Cancel
        </button>
      </div>
    </section>
  )
}
