import type { JobProgressEvent, JobRecord } from '../../shared/study/jobRecords'
import { operation, push } from '../operation'

export const job = {
  get: operation<[jobId: string], (JobRecord & { worker_running: boolean }) | null>('text'),
  listActive: operation<[], JobRecord[]>(),
  /** Answers true when a running worker was stopped. */
  cancel: operation<[jobId: string], { ok: boolean }>('text'),
  onProgress: push<JobProgressEvent>('job.progress'),
}
