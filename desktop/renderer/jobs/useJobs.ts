import { createContext, useContext } from 'react'
import type { TrackedJob } from './trackedJobs'

interface Jobs {
  jobs: readonly TrackedJob[]
  /** Takes a job off the list, whatever it is doing. Its work is not touched. */
  dismiss: (jobId: string) => void
  /** Takes off every job that has ended. */
  clearInactive: () => void
  /** Takes off every job of a project or an interview that is deleted. */
  forget: (deletedId: string) => void
}

export const JobsContext = createContext<Jobs>({
  jobs: [],
  dismiss: () => undefined,
  clearInactive: () => undefined,
  forget: () => undefined,
})

/** The background jobs of the main process, in the order in which they came. */
export const useJobs = (): Jobs => useContext(JobsContext)
