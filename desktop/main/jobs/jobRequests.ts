import type { job } from '../../bridge/catalogue/job'
import type { Handlers } from '../requests/handlers'
import { getJob, listActiveJobs } from '../store/jobs'
import { cancelJob } from './jobOutcome'
import { isWorkerRunning } from './runningWorkers'

export const jobRequests: Handlers<typeof job> = {
  get(_request, jobId) {
    const record = getJob(jobId)
    return record && { ...record, worker_running: isWorkerRunning(jobId) }
  },
  listActive: () => listActiveJobs(),
  cancel: (_request, jobId) => ({ ok: cancelJob(jobId) }),
}
