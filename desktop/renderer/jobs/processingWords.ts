/*
 * Chooses the title and the status line of the processing page from a job's status, kind and
 * outcome.
 */
import type { JobStatus } from '../../shared/study/jobRecords'
import { JOB_KIND_LABELS, type KnownJobKind, waitWords } from './jobWords'
import type { TrackedJob } from './trackedJobs'

const DONE: Partial<Record<KnownJobKind, string>> = {
  transcribe: 'The first draft is ready',
  diarize: 'Speakers identified',
}

export function pageTitle({ project_id, kind, status, outcome }: TrackedJob): string {
  if (status === 'failed') return 'Processing stopped'
  if (status === 'cancelled') return 'Processing cancelled'
  if (status === 'succeeded') {
    // With one voice there is nobody to tell apart, so the title falls back to "Processing
    // complete".
    const foundNobody = kind === 'diarize' && outcome === 'one-voice'
    return (foundNobody ? undefined : DONE[kind]) ?? 'Processing complete'
  }
  // Until the record is read, the kind is just the placeholder from newlyMet and can't choose a
  // title.
  if (!project_id) return 'Preparing your interview'
  return kind === 'transcribe' ? 'Creating your transcript' : JOB_KIND_LABELS[kind]
}

/**
 * Statuses without an entry, queued and running, get their words from waitWords.
 */
const END_WORDS: Partial<Record<JobStatus, string>> = {
  succeeded: 'Complete',
  failed: 'Unable to finish',
  cancelled: 'Stopped',
}

export const stageWords = (job: TrackedJob): string => END_WORDS[job.status] ?? waitWords(job)
