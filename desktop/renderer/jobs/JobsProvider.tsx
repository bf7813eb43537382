import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { api } from '../frame/api'
import { isWorking } from './jobWords'
import { type TrackedJobs, withActive, withEvent, without, withRecord } from './trackedJobs'
import { JobsContext } from './useJobs'

/** Milliseconds for which a job that ended stays in sight. */
const SHOWN_AFTER_END = 6000

/** Keeps the list of background jobs for as long as the page is open. */
export function JobsProvider({ children }: { children: ReactNode }) {
  const [jobs, change] = useState<TrackedJobs>(() => new Map())
  useEffect(() => followJobs(change), [])
  const operations = useMemo(
    () => ({
      dismiss: (id: string) => change((now) => without(now, (job) => job.id === id)),
      clearInactive: () => change((now) => without(now, (job) => !isWorking(job.status))),
      forget: (deleted: string) =>
        change((now) =>
          without(now, (job) => job.project_id === deleted || job.transcriptId === deleted),
        ),
    }),
    [],
  )
  const value = useMemo(() => ({ jobs: [...jobs.values()], ...operations }), [jobs, operations])
  return <JobsContext value={value}>{children}</JobsContext>
}

type Change = (update: (jobs: TrackedJobs) => TrackedJobs) => void

function followJobs(change: Change): () => void {
  const reading = new Set<string>()

  async function read(jobId: string) {
    if (reading.has(jobId)) return
    reading.add(jobId)
    // Without an answer the job stays as its events made it.
    const record = await api.job.get(jobId).catch(() => null)
    reading.delete(jobId)
    if (record) change((jobs) => withRecord(jobs, record, Date.now()))
  }

  const unsubscribe = api.job.onProgress((event) => {
    const { jobId, status } = event
    change((jobs) => withEvent(jobs, event, Date.now()))
    void read(jobId)
    if (status !== 'succeeded' && status !== 'cancelled') return
    setTimeout(() => {
      // A first draft waits until someone opens it.
      const stays = (kind: string) => status === 'succeeded' && kind === 'transcribe'
      change((jobs) => without(jobs, ({ id, kind }) => id === jobId && !stays(kind)))
    }, SHOWN_AFTER_END)
  })
  api.job.listActive().then(
    (records) => change((jobs) => withActive(jobs, records, Date.now())),
    () => undefined,
  )
  return unsubscribe
}
