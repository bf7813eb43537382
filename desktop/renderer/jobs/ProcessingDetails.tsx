import { useEffect, useState } from 'react'
import type { JobStatus } from '../../shared/study/jobRecords'
import { api } from '../frame/api'
import { Fold } from '../frame/controls/Fold'
import { JOB_KIND_LABELS, outcomeWords } from './jobWords'
import styles from './ProcessingDetails.module.css'
import type { TrackedJob } from './trackedJobs'

/** Milliseconds between two looks at the worker. */
const ASK_EVERY = 5000

/** What stands behind the page, for when something seems wrong. */
export function ProcessingDetails({ job }: { job: TrackedJob }) {
  const [isOpen, setOpen] = useState(false)
  const { id, project_id, kind, status, message, started_at } = job
  const [workerRuns, setWorkerRuns] = useState<boolean>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: another status is another state of the worker.
  useEffect(() => {
    if (!isOpen) return
    const ask = () =>
      api.job.get(id).then(
        (record) => setWorkerRuns(record?.worker_running ?? false),
        () => undefined,
      )
    void ask()
    const timer = setInterval(ask, ASK_EVERY)
    return () => clearInterval(timer)
  }, [isOpen, id, status])

  return (
    <Fold
      title="Processing details"
      className={styles.details}
      onToggle={({ currentTarget }) => setOpen(currentTarget.open)}
    >
      {isOpen && project_id && workerRuns !== undefined && (
        <>
          <dl className={styles.facts}>
            <Fact name="Task" value={JOB_KIND_LABELS[kind]} />
            <Fact name="Status" value={status} />
            <Fact name="Started" value={new Date(started_at).toLocaleString()} />
            <Fact name="Stage" value={outcomeWords(message)} />
            <Fact name="Worker" value={workerWords(status, workerRuns)} />
          </dl>
          {status === 'running' && !workerRuns && (
            <p className={styles.stopped}>
              The processing worker has stopped. Cancel this task and try again from Interviews.
            </p>
          )}
        </>
      )}
    </Fold>
  )
}

function workerWords(status: JobStatus, runs: boolean): string {
  if (status === 'queued') return 'Waiting to start'
  return runs ? 'Running' : 'Stopped'
}

const Fact = ({ name, value }: { name: string; value: string }) => (
  <div>
    <dt>{name}</dt>
    <dd>{value}</dd>
  </div>
)
