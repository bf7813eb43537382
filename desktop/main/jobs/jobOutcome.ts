import type { JobProgressEvent } from '../../shared/jobRecords'
import { sentenceFor } from '../app/answerRequest'
import { sendProgress } from '../app/pushes'
import { touchTranscript } from '../store/interviews'
import { getJob, isActive, updateJob } from '../store/jobs'
import { cleanUpAbortedTranscription } from './abortedTranscriptions'
import { cancelWorker } from './runningWorkers'

/** Like every change of a job, this goes to its row first and to the page then. */
export function reportProgress(
  jobId: string,
  news: Omit<JobProgressEvent, 'jobId' | 'status' | 'error'>,
): void {
  updateJob(jobId, { status: 'running', progress: news.progress, message: news.message ?? null })
  sendProgress({ jobId, status: 'running', ...news })
}

export function succeed(jobId: string, transcriptId: string, message?: string): void {
  updateJob(jobId, { status: 'succeeded', progress: 1, message: message ?? null })
  touchTranscript(transcriptId)
  sendProgress({ jobId, status: 'succeeded', progress: 1, message, transcriptId })
}

export function fail(jobId: string, problem: unknown): void {
  const error = sentenceFor('A job', problem)
  updateJob(jobId, { status: 'failed', error })
  cleanUp(jobId)
  sendProgress({ jobId, status: 'failed', progress: 0, error })
}

/** False when there was nothing left to stop: what has ended stays as it ended. */
export function cancelJob(jobId: string): boolean {
  if (!isActive(getJob(jobId)) || !cancelWorker(jobId)) return false
  updateJob(jobId, { status: 'cancelled' })
  cleanUp(jobId)
  sendProgress({ jobId, status: 'cancelled', progress: 0 })
  return true
}

function cleanUp(jobId: string): void {
  const job = getJob(jobId)
  if (job) cleanUpAbortedTranscription(job)
}
