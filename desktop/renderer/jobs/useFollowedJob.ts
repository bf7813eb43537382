import { useCallback, useEffect, useState } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { afterEvent, afterReading, newlyOpened, notFollowed } from './followedJob'

/** Follows one job for as long as its page is shown. */
export function useFollowedJob(projectId: string, jobId: string) {
  const [job, change] = useState(() => newlyOpened(Date.now()))

  /** Answers whether the project has such a job. */
  const read = useCallback(async () => {
    const record = await api.job.get(jobId)
    if (record?.project_id !== projectId) return false
    change((now) => afterReading(now, record, Date.now()))
    return true
  }, [projectId, jobId])

  useEffect(() => {
    const unsubscribe = api.job.onProgress((event) => {
      if (event.jobId === jobId) change((now) => afterEvent(now, event, Date.now()))
    })
    read().then(
      (found) => {
        const reason = 'This processing task could not be found.'
        if (!found) change((now) => notFollowed(now, reason, Date.now()))
      },
      (failure) => {
        const reason = friendlyError(failure)
        change((now) => (now.heard ? now : notFollowed(now, reason, Date.now())))
      },
    )
    return unsubscribe
  }, [jobId, read])

  /** Shows what went wrong in the place of the job's own problems. */
  const tell = (error: string) => change((now) => ({ ...now, error }))
  return { job, read, tell }
}
