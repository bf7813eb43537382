/*
 * Gathers the choices for transcribing one recording and starts the job. The study, the recording
 * and the state of speech recognition are read through hooks; together with the person's choices
 * they form one plan. That plan feeds the summary, the time estimate, the technical details and
 * the options that are sent, so what is read on the screen is what gets started. A successful
 * start leads on to the processing page.
 */
import { useState } from 'react'
import { Link, useNavigate, useParams } from 'react-router'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Icon } from '../frame/controls/Icon'
import { PageHeader } from '../frame/controls/PageHeader'
import { Section } from '../frame/controls/Section'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { unreadWords } from '../interviews/recordings'
import { ReadState } from '../study/ReadState'
import { recordIn } from '../study/recordIn'
import { useProject } from '../study/useStored'
import { LanguageChoice } from './LanguageChoice'
import { SpeakerIdentification } from './SpeakerIdentification'
import { TechnicalDetails } from './TechnicalDetails'
import styles from './TranscriptionSettings.module.css'
import { optionsOf, planSummary, planTime } from './transcriptionPlan'
import { useSpeechRecognition } from './useSpeechRecognition'

/** The screen between a recording and its first draft. Another recording starts it afresh. */
export function TranscriptionSettings() {
  // Missing ids become empty strings. The key built from both makes React drop the old choices,
  // error and starting state when the address changes to another recording.
  const { projectId = '', audioFileId = '' } = useParams()
  return (
    <Settings key={`${projectId}:${audioFileId}`} projectId={projectId} audioFileId={audioFileId} />
  )
}

interface SettingsProps {
  projectId: string
  audioFileId: string
}

function Settings({ projectId, audioFileId }: SettingsProps) {
  const project = useProject(projectId)
  // Undefined while the study is being read as well as when the recording is gone; the check
  // further down tells the two apart.
  const recording = recordIn(project.value?.audioFiles, audioFileId)
  const recognition = useSpeechRecognition()
  const { model, isReady, isChecked, advice, voices } = recognition
  // Undefined means untouched, so the default language still takes effect if it arrives after the
  // first render. Once chosen, a language is no longer replaced by the default.
  const [language, chooseLanguage] = useState<string>()
  // Holds the wish, not what will happen. Each choice replaces the whole object, so it has to
  // bring both fields.
  const [speakers, chooseSpeakers] = useState({ identify: true, speakers: 2 })
  // While no words can be recognised, that is all there is to say.
  const noVoices = isReady ? voices.advice : ''
  // The order matters: identify comes after the spread and overrides it. With the initial identify
  // true and 2 speakers, any advice against voices makes the plan's identify false, while the wish
  // stays for when the advice goes away.
  const plan = {
    language: language ?? recognition.defaultLanguage,
    ...speakers,
    identify: speakers.identify && !noVoices,
  }
  // Undefined lets a problem of the recognition show through below, whereas an empty string, set
  // at each start, does not.
  const [error, setError] = useState<string>()
  const [starting, setStarting] = useState(false)
  const navigate = useNavigate()

  async function start() {
    // Disables the button at once, so that a second click doesn't start a second job while the
    // first answer is awaited.
    setStarting(true)
    setError('')
    try {
      const { jobId } = await api.transcription.start(projectId, audioFileId, optionsOf(plan))
      // The starting state is kept after success, so the button stays disabled until the page has
      // changed.
      navigate(`/projects/${projectId}/processing/${jobId}`)
    } catch (failure) {
      setError(friendlyError(failure))
      // Only a failure gives the button back, next to the words that say why.
      setStarting(false)
    }
  }

  // Comes before the check for the recording, since a study that couldn't be read says nothing
  // about what it contains.
  if (project.error) {
    return (
      <Page>
        <ReadState of={[project]} waiting="" />
      </Page>
    )
  }
  // Needs the study to be there: without that condition, the page would report the recording as
  // gone during every first read.
  if (project.value && !recording) return <NoRecording projectId={projectId} />

  // Can be missing, or zero. In both cases the length and the estimate are left out instead of
  // showing 0:00.
  const seconds = recording?.duration_seconds
  const problem = error ?? recognition.problem
  return (
    <Page>
      <PageHeader
        title="Transcribe this interview"
        subtitle="Check the language, decide about speaker labels, then start the first draft."
      />
      <div className={styles.plan}>
        {recording && (
          <p className={styles.recording}>
            {recording.original_filename}
            {seconds ? ` · ${formatTimestamp(seconds)}` : ''}
            <small>{unreadWords(recording)}</small>
          </p>
        )}
        <LocalFirst />
        {isChecked && <Failure error={advice} />}
        {model?.source === 'custom' && (
          <p>
            Using the custom model <strong>{model.name}</strong> (chosen under Settings &gt;
            Advanced) instead of the built-in one.
          </p>
        )}
        <SpeakerIdentification
          {...speakers}
          identify={plan.identify}
          missing={noVoices}
          onChoose={chooseSpeakers}
        />
        <Section title="Interview language">
          <LanguageChoice
            language={plan.language}
            onChoose={chooseLanguage}
            className={styles.languages}
          />
          {plan.language === 'auto' && (
            <p className={styles.hint}>Usually fine for English and most recordings.</p>
          )}
        </Section>
        <Section title={isChecked && !isReady ? 'Not ready yet' : 'Ready to go'}>
          {isReady && (
            <>
              <p>{planSummary(plan, recognition)}</p>
              <p className={styles.hint}>
                {seconds ? `${planTime(plan, seconds, recognition)} ` : ''}Processed on this Mac.
              </p>
            </>
          )}
          <Failure error={problem} />
          <div className={styles.buttons}>
            <button
              type="button"
              className={buttons.primary}
              disabled={starting || !isReady}
              title={isReady ? undefined : advice}
              onClick={start}
            >
              {starting ? 'Starting…' : 'Start transcription'}
            </button>
            <button
              type="button"
              className={buttons.quiet}
              onClick={() => navigate(`/projects/${projectId}/transcripts`)}
            >
              Back
            </button>
          </div>
        </Section>
        <TechnicalDetails plan={plan} recognition={recognition} />
      </div>
    </Page>
  )
}

const LocalFirst = () => (
  <div className={styles.local}>
    <Icon name="shield" size={18} />
    <div>
      <strong>Local-first</strong>
      <p>
        Transcription is built into Kelpwick and runs entirely on this computer. Your audio,
        transcripts and pseudonym maps stay on this Mac.
      </p>
    </div>
  </div>
)

/**
 * Takes the place of the whole form, so nothing can be started for an id the study doesn't know.
 */
const NoRecording = ({ projectId }: { projectId: string }) => (
  <Page>
    <Failure
      error="Audio file not found in this project."
      action={
        <Link to={`/projects/${projectId}/transcripts`} className={buttons.button}>
          Back to Interviews
        </Link>
      }
    />
  </Page>
)
