import { useEffect, useState } from 'react'
import { useNavigate } from 'react-router'
import { api } from '../frame/api'
import { Failure } from '../frame/controls/Failure'
import { Icon } from '../frame/controls/Icon'
import { type SpeechRecognition, useSpeechRecognition } from '../jobs/useSpeechRecognition'
import { DefaultLanguage } from './DefaultLanguage'
import { SettingsPage } from './SettingsPage'
import { ReadyBadge, StatusRow } from './StatusRow'
import styles from './settings.module.css'

const SPEAKER_FILES_ERROR =
  'Kelpwick’s speaker-identification files could not be loaded. Reinstalling Kelpwick should restore them.'

/** Whether this computer can transcribe, and which language a new transcription suggests. */
export function Settings() {
  const recognition = useSpeechRecognition()
  const [refusal, setRefusal] = useState('')
  const navigate = useNavigate()
  const problem = refusal || recognition.problem
  return (
    <SettingsPage>
      <Failure error={problem} />
      <section>
        <RecognitionRow {...recognition} />
        <SpeakersRow />
        <DefaultLanguage stored={recognition.defaultLanguage} onProblem={setRefusal} />
        <p className={styles.local}>
          <Icon name="shield" />
          Everything runs on this computer. Kelpwick never uploads audio or transcripts, and never
          downloads models.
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

function RecognitionRow({ model, isChecked, missing }: SpeechRecognition) {
  const custom = model?.source === 'custom'
  // Also with a model at hand: what runs it can be missing.
  if (missing) {
    return (
      <StatusRow label="Speech recognition" explanation={missing} pending={!isChecked}>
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
      <ReadyBadge ok label={custom ? 'Ready · custom' : 'Ready'} />
    </StatusRow>
  )
}

type Status = Awaited<ReturnType<typeof api.diarization.status>>

function SpeakersRow() {
  const [{ ready, missing }, setStatus] = useState<Status>({ ready: true, missing: null })
  const isReady = ready && !missing
  useEffect(() => {
    api.diarization.status().then(setStatus, () => setStatus({ ready: false, missing: null }))
  }, [])
  return (
    <StatusRow
      label="Speaker identification"
      explanation={
        isReady ? 'Designed for two-person interviews.' : (missing ?? SPEAKER_FILES_ERROR)
      }
    >
      <ReadyBadge ok={isReady} label={isReady ? 'Ready' : 'Unavailable'} />
    </StatusRow>
  )
}
