/*
 * Asks whether voices should be told apart and, if so, how many there are. It keeps no state: what
 * is shown comes from the caller, and each change goes back through one callback.
 */
import { Section } from '../frame/controls/Section'
import { SpeakerCount } from '../speakers/SpeakerCount'
import styles from './TranscriptionSettings.module.css'

interface Speakers {
  identify: boolean
  speakers: number
}

interface SpeakerIdentificationProps extends Speakers {
  /** Why voices can't be told apart on this computer; empty when they can. */
  missing: string
  /**
   * Gets both values each time, so the caller can replace its whole state. Unticking at 3 speakers
   * gives identify false and speakers 3, and the count survives until the box is ticked again.
   */
  onChoose: (choice: Speakers) => void
}

export const SpeakerIdentification = ({
  identify,
  speakers,
  missing,
  onChoose,
}: SpeakerIdentificationProps) => (
  <Section title="Speaker identification">
    <label className={styles.tick}>
      <input
        type="checkbox"
        checked={identify}
        disabled={missing !== ''}
        onChange={({ target }) => onChoose({ identify: target.checked, speakers })}
      />
      Automatically identify speakers
    </label>
    <p className={styles.hint}>
      {missing ||
        'Best for interviews with an interviewer and participant. You can correct and rename speakers afterwards.'}
    </p>
    {identify && (
      <div className={styles.count}>
        <span>How many people are speaking?</span>
        <SpeakerCount
          aria-label="Number of speakers"
          count={speakers}
          onChoose={(count) => onChoose({ identify, speakers: count })}
        />
      </div>
    )}
  </Section>
)
