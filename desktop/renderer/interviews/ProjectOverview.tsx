/*
 * Draws the interviews page of a study: recordings to transcribe, running transcriptions,
 * interviews and original recordings, each list only when it has something to show. The outer
 * component takes the study from the address, and the inner one reads it and ties the lists to
 * their actions. Changes, imports, marks and playback share one error from `useListError`, which
 * is shown above the lists, or by itself while there is no study to draw.
 */
import { memo } from 'react'
import { Link, useParams } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'
import { Icon } from '../frame/controls/Icon'
import { PageHeader } from '../frame/controls/PageHeader'
import section from '../frame/controls/Section.module.css'
import text from '../frame/controls/text.module.css'
import { Page } from '../frame/Page'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { useJobs } from '../jobs/useJobs'
import { ReadState } from '../study/ReadState'
import { usePassageCounts, useProject } from '../study/useStored'
import { BeingTranscribed } from './BeingTranscribed'
import { interviewActions } from './interviewActions'
import styles from './interviews.module.css'
import { ListError } from './ListError'
import { OriginalRecordings } from './OriginalRecordings'
import { ReadyToTranscribe } from './ReadyToTranscribe'
import { RecordingPreview } from './RecordingPreview'
import { pendingRecordings } from './recordings'
import { useImportRecording } from './useImportRecording'
import { useListError } from './useListError'
import { usePreview } from './usePreview'
import { useSaidMark } from './useSaidMark'
import { YourInterviews } from './YourInterviews'

/**
 * Kept outside the component so that missing counts are the same object at each render; a `{}`
 * written in place would be a new value every time.
 */
const NO_COUNTS = {}

/** Where recordings come in, and where a study's interviews are listed. Another study starts it afresh. */
export function ProjectOverview() {
  const { projectId = '' } = useParams()
  // Asked for out here so that news of a job redraws only this small component. `memo` holds the
  // inner one back as long as `forget` stays the same function.
  const { forget } = useJobs()
  return <Interviews key={projectId} projectId={projectId} forgetJobs={forget} />
}

interface InterviewsProps {
  projectId: string
  /** Takes what is said of an interview's jobs off the screen. */
  forgetJobs: (transcriptId: string) => void
}

/** Not drawn again for each line of a job's progress. */
const Interviews = memo(function Interviews({ projectId, forgetJobs }: InterviewsProps) {
  const study = useProject(projectId)
  const { value: passages = NO_COUNTS } = usePassageCounts(projectId)
  const { error, setError, change } = useListError()
  const preview = usePreview(projectId)
  // Gets the means to stop the player and to forget an interview's jobs, so that a removal can
  // also clear what other parts of the screen still show of it.
  const actions = interviewActions(change, preview.stopPlaying, forgetJobs)
  const { importing, importRecording } = useImportRecording(projectId, setError)
  const marks = useSaidMark(setError)
  const steady = useSteadyFocus<HTMLDivElement>()
  function play(recordingId: string) {
    // An earlier error is cleared first, so that one seen after this belongs to the recording now
    // chosen.
    setError('')
    preview.show(recordingId)
  }
  // Used in two places, alone or above the lists. The key is the error's count and not its text,
  // so the same sentence said twice is mounted anew and comes into sight again.
  const notice = (
    <>
      <ReadState of={[study]} waiting="Loading…" />
      {error.text && <ListError key={error.count} text={error.text} ways={error.ways} />}
    </>
  )

  const project = study.value
  // Must stay below all the hooks, as React needs the same hooks in the same order at every
  // render.
  if (!project) return <Page>{notice}</Page>
  const { transcripts, transcribing, audioFiles } = project
  // With three recordings of which one is pending, both recording lists are drawn, as 1 is less
  // than 3. With all three pending, the list of originals is left out, since it would only name
  // the same ones again.
  const pending = pendingRecordings(project)
  return (
    <Page>
      {preview.recordingId && (
        <RecordingPreview
          project={project}
          recordingId={preview.recordingId}
          onError={() => setError('This recording could not be played.')}
        />
      )}
      <PageHeader
        title="Interviews"
        subtitle={
          <span className={text.twoLines} title={project.title}>
            {project.title}
          </span>
        }
        actions={
          <>
            <Link to={`/projects/${projectId}/pseudonyms`} className={buttons.quiet}>
              <Icon name="eye" />
              Pseudonyms
            </Link>
            <button
              type="button"
              className={buttons.primary}
              disabled={importing}
              onClick={importRecording}
            >
              <Icon name="plus" />
              {importing ? 'Importing…' : 'Add interview'}
            </button>
          </>
        }
      />
      <div {...steady} className={section.sections}>
        {notice}
        {pending.length > 0 && (
          <ReadyToTranscribe
            recordings={pending}
            onPlay={play}
            onRemove={actions.removeRecording}
          />
        )}
        {transcribing.length > 0 && <BeingTranscribed interviews={transcribing} />}
        {transcripts.length > 0 && (
          <YourInterviews
            project={project}
            passages={passages}
            actions={actions}
            marks={marks}
            onPlay={play}
            onError={setError}
          />
        )}
        {transcripts.length + pending.length + transcribing.length === 0 && <NoInterviews />}
        {pending.length < audioFiles.length && (
          <OriginalRecordings project={project} onRemove={actions.removeRecording} />
        )}
        <p className={styles.local}>
          <Icon name="shield" />
          Recordings and transcripts stay on this Mac.
        </p>
      </div>
    </Page>
  )
})

/**
 * Has no button, as the one that adds an interview is in the page header. The formats are plain
 * text here and have to be kept in step with what the import takes.
 */
const NoInterviews = () => (
  <EmptyState
    picture={<Icon name="audio" size={36} />}
    title="Your interviews start here"
    action={<small className={text.small}>MP3, WAV, M4A and MP4</small>}
  >
    Add a recording, then create a transcript you can read, edit and analyse.
  </EmptyState>
)
