import { useEffect, useState } from 'react'
import { api } from '../frame/api'
import { isWorking } from './jobWords'
import type { TrackedJob } from './trackedJobs'

/** Milliseconds without news after which a job is asked after. */
const QUIET_AFTER_MS = 600_000
const ASK_EVERY_MS = 60_000

/** Of the jobs that have gone silent, the ones whose worker still runs (true) or has ended (false). */
export function useQuietJobs(jobs: readonly TrackedJob[]): ReadonlyMap<string, boolean> {
  const [now, setNow] = useState(Date.now)
  const [answers, setAnswers] = useState<ReadonlyMap<string, boolean>>(() => new Map())
  const working = jobs.filter(({ status }) => isWorking(status))
  const quiet = working.filter(({ lastEventAt }) => now - lastEventAt > QUIET_AFTER_MS)

  const count = working.length
  useEffect(() => {
    if (count === 0) return
    const timer = setInterval(() => setNow(Date.now()), ASK_EVERY_MS)
    return () => clearInterval(timer)
  }, [count])

  const ids = quiet.map(({ id }) => id).join()
  // biome-ignore lint/correctness/useExhaustiveDependencies: a quiet job is asked after once a minute.
  useEffect(() => {
    for (const id of ids.split(',').filter(Boolean)) {
      api.job.get(id).then(
        (record) => setAnswers((all) => new Map(all).set(id, record?.worker_running ?? false)),
        () => undefined,
      )
    }
  }, [ids, now])

  return new Map([...answers].filter(([id]) => quiet.some((job) => job.id === id)))
}
