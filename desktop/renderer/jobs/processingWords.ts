import type { JobStatus } from '../../shared/study/jobRecords'
import type { FollowedJob } from './followedJob'
import { JOB_KIND_LABELS, type KnownJobKind, waitWords } from './jobWords'

const DONE: Partial<Record<KnownJobKind, string>> = {
  transcribe: 'The first draft is ready',
  diarize: 'Speakers identified',
}

export function pageTitle({ record, status }: FollowedJob): string {
  if (status === 'failed') return 'Processing stopped'
  if (status === 'cancelled') return 'Processing cancelled'
  if (status === 'succeeded') return (record && DONE[record.kind]) ?? 'Processing complete'
  if (!record) return 'Preparing your interview'
  return record.kind === 'transcribe' ? 'Creating your transcript' : JOB_KIND_LABELS[record.kind]
}

const STAGE_WORDS: Partial<Record<JobStatus, string>> = {
  succeeded: 'Complete',
  failed: 'Unable to finish',
  cancelled: 'Stopped',
  queued: 'Waiting to start',
}

export function stageWords({ record, status, stage, message }: FollowedJob): string {
  const fixed = STAGE_WORDS[status]
  if (fixed) return fixed
  return record ? waitWords({ kind: record.kind, stage, message }) : 'Getting ready.'
}
