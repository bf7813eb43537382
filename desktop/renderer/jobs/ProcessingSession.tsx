/*
 * Shows one processing job from its first progress to its result: a bar while it works, then the
 * way on to the interview. The page reads everything from the followed job, derives a few flags
 * from its status and hands these down, so the card, the game and the links agree on what
 * happened. Stopping and undoing run through other modules, and their failures meet in one error
 * line above the card. The helpers below the page hold no state of their own and turn the job into
 * words, a number or a destination.
 */
import { useState } from 'react'
import { Link, useNavigate } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Icon } from '../frame/controls/Icon'
import { Notice } from '../frame/controls/Notice'
import { PageHeader } from '../frame/controls/PageHeader'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { WaitingGame } from '../game/WaitingGame'
import { WaitWriting } from '../records/diary/WaitWriting'
import { useProject } from '../study/useStored'
import { elapsedLabel } from './elapsedLabel'
import { isWorking, outcomeWords } from './jobWords'
import { ProcessingDetails } from './ProcessingDetails'
import styles from './ProcessingSession.module.css'
import { pageTitle, stageWords } from './processingWords'
import { stopJob } from './stopJob'
import { TypingProgressBar } from './TypingProgressBar'
import type { TrackedJob } from './trackedJobs'
import { useFollowedJob } from './useFollowedJob'
import { useIdentificationUndo } from './useIdentificationUndo'

interface ProcessingSessionProps {
  projectId: string
  jobId: string
}

export function ProcessingSession({ projectId, jobId }: ProcessingSessionProps) {
  const job = useFollowedJob(projectId, jobId)
  // An empty label is replaced further down by general words, and an empty project_id is the sign
  // that the record has not arrived.
  const { kind, label, status, transcriptId } = job
  // Until its record has come, nobody knows what kind of job it is.
  const writes = job.project_id !== '' && kind === 'transcribe'
  // Stays undefined until stopping or undoing fails. From then on it takes precedence over the
  // job's own error, because the next line falls back to that only when there is no problem.
  const [problem, setProblem] = useState<string>()
  const error = problem ?? job.error
  const working = isWorking(status)
  const succeeded = status === 'succeeded'
  // The list is empty while the study is still being read, so a stopped or failed job counts as
  // unwritten until its interview turns up there.
  const interviews = useProject(projectId).value?.transcripts ?? []
  // Stopped or failed, a job can leave the words of its interview.
  const isWritten = succeeded || (!working && interviews.some(({ id }) => id === transcriptId))
  // Undefined for transcriptions and for unfinished work, so the undo below is given an interview
  // only after a separate identification has succeeded.
  const identified = succeeded && kind === 'diarize' ? transcriptId : undefined
  const { offered, undone, undo } = useIdentificationUndo(projectId, identified, setProblem)
  // Deliberately not tied to the status: when the job ends during a game, the game stays open and
  // its stop button gives way to the link to the interview.
  const [playing, setPlaying] = useState(false)
  const card = useSteadyFocus<HTMLElement>()

  // Shared by the button in the card and the one in the game. The catch turns a rejected stop into
  // words on the page instead of an unhandled rejection.
  const stop = () => stopJob(job).catch((failure) => setProblem(friendlyError(failure)))

  return (
    <Page>
      <PageHeader title={pageTitle(job)} subtitle={label || 'Interview processing'} />
      <Failure error={error} />
      <section
        aria-label="Transcription progress"
        className={styles.card}
        data-playing={playing || undefined}
        {...card}
      >
        {status === 'failed' ? (
          <p>{stageWords(job)}</p>
        ) : status === 'cancelled' && isWritten ? (
          <p>
            {writes
              ? 'The words are written, without speaker labels.'
              : 'The transcript stays as it is.'}
          </p>
        ) : (
          <TypingProgressBar
            progress={shownProgress(job)}
            active={working}
            words={stageWords(job)}
          />
        )}
        <div className={styles.notes}>
          <p>
            {working ? 'Working locally on this Mac' : 'Processed on this Mac'}
            <Elapsed job={job} />
          </p>
          {working && (
            <p>
              You can leave this page. {writes ? 'Transcription' : 'The work'} carries on in the
              background.
            </p>
          )}
          {succeeded && writes && (
            <p className={styles.advice}>
              Before you begin the analysis, listen back to the recording as you read and put right
              anything misheard.
            </p>
          )}
          <Speakers job={job} undone={undone} />
        </div>
        <div className={styles.actions}>
          <Destination {...{ projectId, job, isWritten }} identified={offered} />
          {offered && (
            <button type="button" className={buttons.button} onClick={undo}>
              Undo speaker identification
            </button>
          )}
          {working && writes && (
            <button type="button" className={buttons.button} onClick={() => setPlaying(true)}>
              Play while you wait
            </button>
          )}
          {working && <StopButton stop={stop} />}
        </div>
        {playing && (
          <WaitingGame
            status={status}
            progress={shownProgress(job)}
            words={stageWords(job)}
            hide={() => setPlaying(false)}
          >
            {working ? (
              <StopButton stop={stop} />
            ) : (
              <Destination {...{ projectId, job, isWritten }} identified={offered} />
            )}
          </WaitingGame>
        )}
      </section>
      {writes && transcriptId && (
        <div className={styles.writing}>
          <WaitWriting
            key={transcriptId}
            projectId={projectId}
            interviewId={transcriptId}
            interviewName={label || 'this interview'}
            isWaiting={working}
          />
        </div>
      )}
      <ProcessingDetails job={job} />
    </Page>
  )
}

/**
 * The dots promise a question before anything ends, so the click hands over to the stop routine
 * and changes nothing here.
 */
const StopButton = ({ stop }: { stop: () => void }) => (
  <button type="button" className={`${buttons.quiet} ${styles.stop}`} onClick={stop}>
    Stop…
  </button>
)

/** What was stopped has come to nothing. */
function shownProgress({ status, progress }: TrackedJob): number {
  // Success counts as full whatever was last reported: a job that ended at 0.97 still shows 1.
  if (status === 'succeeded') return 1
  // Failed and working jobs keep their last figure. For a failed one only the game shows it, since
  // the card puts a sentence in place of the bar.
  return status === 'cancelled' ? 0 : progress
}

/** What came of telling the voices apart. */
function Speakers({ job, undone }: { job: TrackedJob; undone: boolean }) {
  const { status, outcome, message } = job
  // Comes before the outcome, because the job's record still says that speakers were found after
  // the labels have been put back.
  if (undone) {
    return (
      <p role="status" className={styles.advice}>
        Speaker identification undone. The labels are as they were before.
      </p>
    )
  }
  // Jobs that have not succeeded, and those that report no outcome about speakers, add nothing to
  // the notes.
  if (status !== 'succeeded' || !outcome) return null
  const words = outcomeWords(message)
  // Found speakers are told as plain advice; any other outcome becomes a warning, with the words
  // drawn from the job's message in both cases.
  return outcome === 'speakers-found' ? (
    <p className={styles.advice}>{words}</p>
  ) : (
    <Notice tone="warn">{words}</Notice>
  )
}

function Elapsed({ job }: { job: TrackedJob }) {
  // The time is given only for ended jobs. An empty project_id means that the record, and with it
  // a usable start, is still to come.
  if (isWorking(job.status) || !job.project_id) return null
  // Without a finishing time the last event stands in for the end. Both are milliseconds, as the
  // label expects: a span of 125,000 reads "2m 05s".
  const end = job.finished_at ? Date.parse(job.finished_at) : job.lastEventAt
  return (
    <span className={styles.elapsed}>{elapsedLabel(Date.parse(job.started_at), end)} elapsed</span>
  )
}

interface DestinationProps {
  projectId: string
  job: TrackedJob
  /** There is an interview to be opened. */
  isWritten: boolean
  /** The interview offers to undo the identification, as this page does. */
  identified: boolean
}

/** The way on: to the interview once there is one, and back to the others until then. */
function Destination({ projectId, job, isWritten, identified }: DestinationProps) {
  const { kind, status, transcriptId } = job
  const navigate = useNavigate()
  const succeeded = status === 'succeeded'
  // Both are needed: a job can succeed without naming a transcript, and then the button below
  // leads to the list instead of to an address without an id.
  if (isWritten && transcriptId) {
    // The query added below tells the transcript page to offer the undo too. It is left out when
    // nothing can be undone.
    const address = `/projects/${projectId}/transcript/${transcriptId}`
    return (
      <Link to={identified ? `${address}?identified=1` : address} className={buttons.primary}>
        {kind === 'transcribe' && succeeded ? 'Listen back' : 'Open transcript'}
        <Icon name="chevronRight" />
      </Link>
    )
  }
  // Also what is shown while the job works, since an interview counts as written only after the
  // work has ended.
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
