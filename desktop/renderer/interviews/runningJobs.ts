import { isWorking } from '../jobs/jobWords'
import type { TrackedJob } from '../jobs/trackedJobs'

/** The ids of a project's queued and running jobs, as one text: it changes when a job starts or ends. */
export const runningJobs = (jobs: readonly TrackedJob[], projectId: string): string =>
  jobs
    .filter(({ project_id, status }) => project_id === projectId && isWorking(status))
    .map(({ id }) => id)
    .join()
