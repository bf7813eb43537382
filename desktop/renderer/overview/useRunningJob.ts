import { isWorking } from '../jobs/jobWords'
import type { TrackedJob } from '../jobs/trackedJobs'
import { useJobs } from '../jobs/useJobs'

/** The first job of a study that runs or waits for its turn. Draws again with each line of its progress. */
export const useRunningJob = (projectId: string): TrackedJob | undefined =>
  useJobs().jobs.find(({ project_id, status }) => project_id === projectId && isWorking(status))
