import { useEffect, useState } from 'react'
import type { FollowedJob } from './followedJob'
import { JOB_KIND_LABELS, outcomeWords } from './jobWords'
import styles from './ProcessingDetails.module.css'

/** Milliseconds between two looks at the job's record. */
const READ_EVERY = 5000

interface ProcessingDetailsProps {
  job: FollowedJob
  read: () => Promise<unknown>
}

/** What stands behind the page, for when something seems wrong. */
export function ProcessingDetails({ job, read }: ProcessingDetailsProps) {
  const [isOpen, setOpen] = useState(false)
  const { record, status, message } = job

  // biome-ignore lint/correctness/useExhaustiveDependencies: another status is another state of the worker.
  useEffect(() => {
    if (!isOpen) return
    const readAgain = () => read().catch(() => undefined)
    // What was read last may be an hour old, or of a worker that has just ended.
    void readAgain()
    const timer = setInterval(readAgain, READ_EVERY)
    return () => clearInterval(timer)
  }, [isOpen, read, status])

  return (
    <details
      className={styles.details}
      onToggle={({ currentTarget }) => setOpen(currentTarget.open)}
    >
      <summary>Processing details</summary>
      {isOpen && record && (
        <>
          <dl className={styles.facts}>
            <Fact name="Task" value={JOB_KIND_LABELS[record.kind]} />
            <Fact name="Status" value={status} />
            <Fact
              name="Started"
              value={new Date(record.started_at ?? record.created_at).toLocaleString()}
            />
            <Fact name="Stage" value={outcomeWords(message)} />
            <Fact name="Worker" value={record.worker_running ? 'Running' : 'Stopped'} />
          </dl>
          {status === 'running' && !record.worker_running && (
            <p className={styles.stopped}>
              The processing worker has stopped. Cancel this task and try again from Interviews.
            </p>
          )}
        </>
      )}
    </details>
  )
}

const Fact = ({ name, value }: { name: string; value: string }) => (
  <div>
    <dt>{name}</dt>
    <dd>{value}</dd>
  </div>
)
