import { useState } from 'react'
import { Link, useNavigate } from 'react-router'
import { SPEAKERS_FAILED } from '../../shared/jobs/transcription'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { Notice } from '../frame/controls/Notice'
import { PageHeader } from '../frame/controls/PageHeader'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { WaitingGame } from '../game/WaitingGame'
import { elapsedLabel } from './elapsedLabel'
import type { FollowedJob } from './followedJob'
import { isWorking } from './jobWords'
import { ProcessingDetails } from './ProcessingDetails'
import styles from './ProcessingSession.module.css'
import { pageTitle, stageWords } from './processingWords'
import { stopJob } from './stopJob'
import { TypingProgressBar } from './TypingProgressBar'
import { useFollowedJob } from './useFollowedJob'
import { useIdentificationUndo } from './useIdentificationUndo'
import { useJobs } from './useJobs'

interface ProcessingSessionProps {
  projectId: string
  jobId: string
}

export function ProcessingSession({ projectId, jobId }: ProcessingSessionProps) {
  const { job: followed, read, tell } = useFollowedJob(projectId, jobId)
  // A stage can be silent for minutes, and may have begun before this page was opened.
  const earlier = useJobs().jobs.find(({ id }) => id === jobId)
  const job = { ...followed, stage: followed.stage ?? earlier?.stage }
  const { record, status, stage, message, error, transcriptId } = job
  const kind = record?.kind
  const working = isWorking(status)
  const succeeded = status === 'succeeded'
  const identified = succeeded && kind === 'diarize' ? transcriptId : undefined
  const { offered, undone, undo } = useIdentificationUndo(projectId, identified, tell)
  const [playing, setPlaying] = useState(false)
  const card = useSteadyFocus<HTMLElement>()

  const stop = () =>
    stopJob({ id: jobId, kind: kind ?? 'transcribe', label: record?.label ?? '', stage }).catch(
      (failure) => tell(friendlyError(failure)),
    )

  return (
    <Page>
      <PageHeader title={pageTitle(job)} subtitle={record?.label || 'Interview processing'} />
      <section
        aria-label="Transcription progress"
        className={styles.card}
        data-playing={playing || undefined}
        {...card}
      >
        <TypingProgressBar
          progress={succeeded ? 1 : job.progress}
          active={working}
          words={stageWords(job)}
        />
        <div className={styles.notes}>
          <p>
            {working ? 'Working locally on this Mac' : 'Processed on this Mac'}
            <Elapsed job={job} />
          </p>
          {working && (
            <p>
              You can leave this page. {kind === 'transcribe' ? 'Transcription' : 'The work'}{' '}
              carries on in the background.
            </p>
          )}
          {succeeded && kind === 'transcribe' && (
            <p className={styles.advice}>
              Before you begin the analysis, listen back to the recording as you read and put right
              anything misheard.
            </p>
          )}
          {undone && (
            <p role="status" className={styles.advice}>
              Speaker identification undone. The labels are as they were before.
            </p>
          )}
        </div>
        <div className={styles.actions}>
          <Destination projectId={projectId} job={job} identified={offered} />
          {offered && (
            <button type="button" className={buttons.button} onClick={undo}>
              Undo speaker identification
            </button>
          )}
          {working && kind === 'transcribe' && (
            <button type="button" className={buttons.button} onClick={() => setPlaying(true)}>
              Play while you wait
            </button>
          )}
          {working && <StopButton stop={stop} />}
        </div>
        {playing && (
          <WaitingGame
            status={status}
            progress={succeeded ? 1 : job.progress}
            words={stageWords(job)}
            hide={() => setPlaying(false)}
          >
            {working ? (
              <StopButton stop={stop} />
            ) : (
              <Destination projectId={projectId} job={job} identified={offered} />
            )}
          </WaitingGame>
        )}
      </section>
      {error && <Notice tone="danger">{error}</Notice>}
      {succeeded && message.startsWith(SPEAKERS_FAILED) && <Notice tone="warn">{message}</Notice>}
      <ProcessingDetails job={job} read={read} />
    </Page>
  )
}

const StopButton = ({ stop }: { stop: () => void }) => (
  <button type="button" className={`${buttons.quiet} ${styles.stop}`} onClick={stop}>
    Stop…
  </button>
)

function Elapsed({ job: { record, status, endedAt } }: { job: FollowedJob }) {
  if (isWorking(status) || !record) return null
  const start = Date.parse(record.started_at ?? record.created_at)
  const end = record.finished_at ? Date.parse(record.finished_at) : endedAt
  return <span className={styles.elapsed}>{elapsedLabel(start, end)} elapsed</span>
}

interface DestinationProps {
  projectId: string
  job: FollowedJob
  /** The interview offers to undo the identification, as this page does. */
  identified: boolean
}

/** The way on: to the interview once there is one, and back to the others until then. */
function Destination({ projectId, job, identified }: DestinationProps) {
  const { record, status, transcriptId } = job
  const navigate = useNavigate()
  const succeeded = status === 'succeeded'
  if (succeeded && transcriptId) {
    const address = `/projects/${projectId}/transcript/${transcriptId}`
    return (
      <Link to={identified ? `${address}?identified=1` : address} className={buttons.primary}>
        {record?.kind === 'transcribe' ? 'Listen back' : 'Open transcript'}
        <Icon name="chevronRight" />
      </Link>
    )
  }
  return (
    <button
      type="button"
      className={buttons.button}
      onClick={() => navigate(`/projects/${projectId}/transcripts`)}
    >
      {succeeded ? 'View transcripts' : 'Back to interviews'}
    </button>
  )
}
