/*
 * Keeps one job up to date from two sources, progress events and its stored record, merged by the
 * functions of trackedJobs.
 */
import { useEffect, useState } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { isWorking } from './jobWords'
import { afterEvent, afterReading, newlyMet, type TrackedJob } from './trackedJobs'
import { useJobs } from './useJobs'

/** Follows one job for as long as its page is shown, also one that ended long ago. */
export function useFollowedJob(projectId: string, jobId: string): TrackedJob {
  const { jobs } = useJobs()
  // The shared list is looked at once, for something to show before the first read answers.
  const [job, change] = useState(() =>
    jobs.find(({ id, project_id }) => id === jobId && project_id === projectId),
  )

  useEffect(() => {
    // Subscribes before reading, so that no event falls between the two.
    const unsubscribe = api.job.onProgress((event) => {
      if (event.jobId !== jobId) return
      change((now) => afterEvent(now ?? newlyMet(jobId, Date.now()), event, Date.now()))
      // The record adds what the last event lacks, such as finished_at.
      if (!isWorking(event.status)) read()
    })
    const failed = (error: string): TrackedJob => ({
      ...newlyMet(jobId, Date.now()),
      status: 'failed',
      error,
    })
    const read = () =>
      api.job.get(jobId).then(
        (record) => {
          if (record?.project_id === projectId) {
            return change((now) => afterReading(now, record, Date.now()))
          }
          // Without this, a later event would overwrite the failure set next.
          unsubscribe()
          change(failed('This processing task could not be found.'))
        },
        (failure) => change((now) => now ?? failed(friendlyError(failure))),
      )
    void read()
    return unsubscribe
  }, [projectId, jobId])

  return job ?? newlyMet(jobId, Date.now())
}
