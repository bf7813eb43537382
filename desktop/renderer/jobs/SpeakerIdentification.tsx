import { Section } from '../frame/controls/Section'
import { SpeakerCount } from '../speakers/SpeakerCount'
import styles from './TranscriptionSettings.module.css'

interface Speakers {
  identify: boolean
  speakers: number
}

interface SpeakerIdentificationProps extends Speakers {
  onChoose: (choice: Speakers) => void
}

export const SpeakerIdentification = ({
  identify,
  speakers,
  onChoose,
}: SpeakerIdentificationProps) => (
  <Section title="Speaker identification">
    <label className={styles.tick}>
      <input
        type="checkbox"
        checked={identify}
        onChange={({ target }) => onChoose({ identify: target.checked, speakers })}
      />
      Automatically identify speakers
    </label>
    <p className={styles.hint}>
      Best for interviews with an interviewer and participant. You can correct and rename speakers
      afterwards.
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
