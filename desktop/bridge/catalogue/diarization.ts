import type { SpeakerCounts } from '../../shared/jobs/transcription'
import { operation } from '../operation'

export const diarization = {
  status: operation<[], { ready: boolean; missing: string | null }>(),
  start: operation<
    [projectId: string, transcriptId: string, options?: SpeakerCounts | null],
    { jobId: string }
  >('project', 'interview', 'optionalRecord'),
}
