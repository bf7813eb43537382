import type { JobKind, JobOutcome, JobProgressEvent } from '../../shared/study/jobRecords'
import { sentenceFor } from '../requests/answerRequest'
import { sendProgress } from '../requests/pushes'
import { touchTranscript } from '../store/interviews'
import { getJob, isActive, listActiveJobs, updateJob } from '../store/jobs'
import { logFailure } from '../store/logFailure'
import { cleanUpAbortedTranscription, parseParams } from './abortedTranscriptions'
import { cancelWorker, isWaiting, leave, running, turnOf } from './runningWorkers'
import { WorkerBrokeOff } from './runWorker'

/** Milliseconds after which the end of a job is noted again that could not be noted. */
const TRY_AGAIN_AFTER = 1000

/** Waits until the job may run, and tells the page either way. */
export async function begin(
  jobId: string,
  projectId: string,
  kind: JobKind,
  news: Pick<JobProgressEvent, 'transcriptId'> = {},
): Promise<void> {
  const turn = turnOf(jobId, projectId, kind)
  if (isWaiting(jobId)) sendProgress({ jobId, status: 'queued', progress: 0, ...news })
  await turn
  reportProgress(jobId, { progress: 0, stage: 'starting', message: 'Preparing…', ...news })
}

export function reportProgress(
  jobId: string,
  news: Omit<JobProgressEvent, 'jobId' | 'status' | 'error'>,
): void {
  try {
    updateJob(jobId, { status: 'running', progress: news.progress, message: news.message ?? null })
  } catch {
    // A disk that is full for a moment must not cost hours of work. The page hears of it all the same.
  }
  sendProgress({ jobId, status: 'running', ...news })
}

/** What there is to say about a job that succeeded. */
export interface Success {
  message: string
  outcome: JobOutcome
}

export function succeed(jobId: string, transcriptId: string, success?: Success): void {
  noteEnd(jobId, () => {
    updateJob(jobId, { status: 'succeeded', progress: 1, message: null, ...success })
    touchTranscript(transcriptId)
    sendProgress({ jobId, status: 'succeeded', progress: 1, ...success, transcriptId })
  })
}

interface Failure {
  /** Said where the worker has no sentence of its own. Its last words stay with the job. */
  brokeOff: string
  /** What the job is called from now on. */
  label?: string
}

export function fail(jobId: string, problem: unknown, { brokeOff, label }: Failure): void {
  // Nobody else would end the turn of a job that failed before it had a worker.
  if (!running.get(jobId)?.process) leave(jobId)
  const lastWords = problem instanceof WorkerBrokeOff ? { message: problem.message } : {}
  const error = lastWords.message ? brokeOff : sentenceFor('A job', problem)
  noteEnd(jobId, () => {
    updateJob(jobId, { status: 'failed', error, label, ...lastWords })
    cleanUp(jobId)
  })
  sendProgress({ jobId, status: 'failed', progress: 0, error, ...lastWords })
}

/** False when there was nothing left to stop: what has ended stays as it ended. */
export function cancelJob(jobId: string): boolean {
  if (!isActive(getJob(jobId)) || !cancelWorker(jobId)) return false
  noteEnd(jobId, () => {
    updateJob(jobId, { status: 'cancelled' })
    cleanUp(jobId)
  })
  sendProgress({ jobId, status: 'cancelled', progress: 0 })
  return true
}

/** For an interview that is about to be deleted: its words would be read on, and written down once more. */
export function cancelIdentification(transcriptId: string): void {
  for (const job of listActiveJobs()) {
    if (job.kind === 'diarize' && parseParams(job).transcriptId === transcriptId) cancelJob(job.id)
  }
}

/** Until its job has ended nobody can open an interview, so on a full disk this waits for room. */
function noteEnd(jobId: string, note: () => void, isFirstTry = true): void {
  try {
    note()
  } catch (error) {
    if (isFirstTry) logFailure(`The end of job ${jobId} is not noted yet`, error)
    setTimeout(noteEnd, TRY_AGAIN_AFTER, jobId, note, false).unref()
  }
}

function cleanUp(jobId: string): void {
  const job = getJob(jobId)
  if (job) cleanUpAbortedTranscription(job)
}
