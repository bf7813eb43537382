import { useEffect } from 'react'
import { useLocation } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { JobRow } from './JobRow'
import { isWorking } from './jobWords'
import styles from './ProcessingBar.module.css'
import { SayEnded } from './SayEnded'
import { shownElsewhere } from './shownElsewhere'
import { useJobs } from './useJobs'
import { useQuietJobs } from './useQuietJobs'

const TRANSCRIPT_PAGE = /^\/projects\/[^/]+\/transcript\/([^/?]+)/

/** Keeps background jobs in sight at the foot of every screen that doesn't show them itself. */
export function ProcessingBar() {
  const { jobs, dismiss, clearInactive } = useJobs()
  const { pathname } = useLocation()
  const workers = useQuietJobs(jobs)
  const part = useSteadyFocus<HTMLElement>()

  // Whoever opens the first draft has been told of it.
  useEffect(() => {
    const opened = TRANSCRIPT_PAGE.exec(pathname)?.[1]
    for (const { id, kind, status, transcriptId } of jobs) {
      if (opened && transcriptId === opened && kind === 'transcribe' && status === 'succeeded') {
        dismiss(id)
      }
    }
  }, [pathname, jobs, dismiss])

  const shown = jobs.filter((job) => !shownElsewhere(job, pathname))
  const working = shown.filter(({ status }) => isWorking(status))
  const ended = shown.filter(({ status }) => !isWorking(status))
  return (
    <>
      <SayEnded jobs={jobs} />
      {shown.length > 0 && (
        <section aria-label="Background jobs" className={styles.bar} {...part}>
          {ended.length > 1 && (
            <button
              type="button"
              className={`${buttons.quiet} ${styles.clear}`}
              onClick={clearInactive}
            >
              Clear finished jobs ({ended.length})
            </button>
          )}
          <ul>
            {[...working, ...ended].map((job) => (
              <JobRow key={job.id} job={job} workerRuns={workers.get(job.id)} />
            ))}
          </ul>
        </section>
      )}
    </>
  )
}
