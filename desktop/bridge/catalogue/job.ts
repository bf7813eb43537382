import type { JobProgressEvent, JobRecord, JobWithWorker } from '../../shared/study/jobRecords'
import { operation, push } from '../operation'

export const job = {
  get: operation<[jobId: string], JobWithWorker | null>('text'),
  listActive: operation<[], JobRecord[]>(),
  /** Answers true when a running worker was stopped. */
  cancel: operation<[jobId: string], { ok: boolean }>('text'),
  onProgress: push<JobProgressEvent>('job.progress'),
}
