/*
 * Draws the main settings screen: whether speech and speakers can be recognised, the default
 * language and the way to the data screen. `useSpeechRecognition` supplies the state of all three
 * rows, and the two status rows turn it into words and a badge. Saving a language can fail on its
 * own, so that message is held here and shares one `Failure` with the problems of recognition.
 */
import { useState } from 'react'
import { useNavigate } from 'react-router'
import { Failure } from '../frame/controls/Failure'
import { Icon } from '../frame/controls/Icon'
import { type SpeechRecognition, useSpeechRecognition } from '../jobs/useSpeechRecognition'
import { DefaultLanguage } from './DefaultLanguage'
import { SettingsPage } from './SettingsPage'
import { ReadyBadge, StatusRow } from './StatusRow'
import styles from './settings.module.css'

/** Whether this computer can transcribe, and which language a new transcription suggests. */
export function Settings() {
  const recognition = useSpeechRecognition()
  const [refusal, setRefusal] = useState('')
  const navigate = useNavigate()
  // A refused save goes first. `DefaultLanguage` empties it at the next choice, and a problem of
  // recognition shows again.
  const problem = refusal || recognition.problem
  return (
    <SettingsPage>
      <Failure error={problem} />
      <section>
        <RecognitionRow {...recognition} />
        <SpeakersRow {...recognition.voices} />
        <DefaultLanguage stored={recognition.defaultLanguage} onProblem={setRefusal} />
        <p className={styles.local}>
          <Icon name="shield" />
          Everything runs on this computer. Kelpwick never uploads audio or transcripts. The model
          that writes words down is fetched once, when Kelpwick is set up.
        </p>
      </section>
      <p className={styles.aside}>
        Where your data is stored, how much there is and how to remove it:{' '}
        <button type="button" className={styles.link} onClick={() => navigate('/settings/data')}>
          Data &amp; Privacy
        </button>
        .
      </p>
    </SettingsPage>
  )
}

/**
 * Has three outcomes. Something missing, with the check done or failed, reads "Unavailable";
 * something missing before that shows the row without a badge; nothing missing reads "Ready".
 */
function RecognitionRow({ model, isChecked, missing, problem }: SpeechRecognition) {
  const custom = model?.source === 'custom'
  // Also with a model at hand: what runs it can be missing.
  if (missing && (isChecked || problem)) {
    return (
      <StatusRow label="Speech recognition" explanation={missing}>
        <ReadyBadge ok={false} label="Unavailable" />
      </StatusRow>
    )
  }
  return (
    <StatusRow
      label="Speech recognition"
      explanation={
        custom
          ? 'Using the custom model chosen under Advanced (development build).'
          : 'Built in and runs on this Mac.'
      }
    >
      {/* Nothing is said to be there, or not, while it is still looked for. */}
      {!missing && <ReadyBadge ok label={custom ? 'Ready · custom' : 'Ready'} />}
    </StatusRow>
  )
}

/**
 * Has no state without a badge, unlike the row for speech: whatever `missing` says replaces the
 * explanation and turns the badge.
 */
const SpeakersRow = ({ missing }: SpeechRecognition['voices']) => (
  <StatusRow
    label="Speaker identification"
    explanation={missing || 'Designed for two-person interviews.'}
  >
    <ReadyBadge ok={!missing} label={missing ? 'Unavailable' : 'Ready'} />
  </StatusRow>
)
