import type { ReactNode } from 'react'
import { useNavigate } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { messageDialog } from '../frame/dialogs/confirmDialog'
import { friendlyError } from '../frame/errorWords'
import { endedTitle, JOB_KIND_LABELS, outcomeWords, waitWords } from './jobWords'
import styles from './ProcessingBar.module.css'
import { stopJob } from './stopJob'
import { Track } from './Track'
import type { TrackedJob } from './trackedJobs'
import { useJobs } from './useJobs'

interface JobRowProps {
  job: TrackedJob
  /** Known only of a job that has been silent for long. */
  workerRuns?: boolean
}

/** One job of the processing bar: what it is, where it stands, and what can be done about it. */
export function JobRow({ job, workerRuns }: JobRowProps) {
  const { dismiss } = useJobs()
  const navigate = useNavigate()
  const { id, project_id, kind, label, status, transcriptId } = job
  const task = JOB_KIND_LABELS[kind]
  const name = label || 'An interview'

  function openProgress() {
    if (project_id) navigate(`/projects/${project_id}/processing/${id}`)
  }
  function listenBack() {
    // Or the next row would take the focus over, instead of the interview.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    dismiss(id)
    if (project_id && transcriptId) navigate(`/projects/${project_id}/transcript/${transcriptId}`)
    else openProgress()
  }
  const dismissal = <Action words="Dismiss" act={() => dismiss(id)} />
  const details = <Action words="Details" act={openProgress} />

  if (status === 'failed') {
    return (
      <Ended failed title={endedTitle(job)} words={job.error ?? 'Unknown error'}>
        {details}
        {dismissal}
      </Ended>
    )
  }
  if (status === 'succeeded' && kind === 'transcribe') {
    return (
      <Ended title={endedTitle(job)} words={outcomeWords(job.message)}>
        <Action words="Listen back" act={listenBack} />
        {dismissal}
      </Ended>
    )
  }
  const named = label ? `${task} ${label}` : task
  if (status === 'succeeded' || status === 'cancelled') {
    const done = status === 'succeeded'
    return (
      <Ended title={endedTitle(job)} words={done ? outcomeWords(job.message) : ''}>
        {dismissal}
        {details}
      </Ended>
    )
  }

  const titles = {
    transcribe: `${name} · ${status === 'queued' ? 'to be' : 'being'} transcribed on this Mac`,
    diarize: `${name} · identifying speakers`,
    preprocess: named,
    export: named,
  }
  const hasStopped = workerRuns === false
  return (
    <li className={styles.row}>
      <Title words={titles[kind]} />
      <Track progress={job.progress} />
      <span className={styles.wait}>
        {hasStopped ? 'It has stopped.' : waitWords(job)}
        {workerRuns && status === 'running' && ' Still working.'}
      </span>
      <div className={styles.actions}>
        <Action words="View progress" act={openProgress} />
        {!hasStopped && (
          <button
            type="button"
            className={`${buttons.quiet} ${styles.stop}`}
            // A job that can't be stopped goes on, and so does its row.
            onClick={() =>
              stopJob(job).catch((failure) =>
                messageDialog('It could not be stopped.', friendlyError(failure)),
              )
            }
          >
            Stop…
          </button>
        )}
      </div>
    </li>
  )
}

interface EndedProps {
  failed?: boolean
  title: readonly string[]
  words: string | undefined
  children: ReactNode
}

const Ended = ({ failed, title, words, children }: EndedProps) => (
  <li className={failed ? styles.failed : styles.row}>
    <div className={styles.words}>
      <div className={styles.titles}>
        {title.filter(Boolean).map((part) => (
          <Title key={part} words={part} />
        ))}
      </div>
      {words && <p title={words}>{words}</p>}
    </div>
    <div className={styles.actions}>{children}</div>
  </li>
)

/** Cut off where there is no room, and then whole under the resting pointer. */
const Title = ({ words }: { words: string }) => (
  <span className={styles.title} title={words}>
    {words}
  </span>
)

const Action = ({ words, act }: { words: string; act: () => void }) => (
  <button type="button" className={buttons.quiet} onClick={act}>
    {words}
  </button>
)
