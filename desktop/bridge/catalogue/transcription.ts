import type { TranscriptionOptions } from '../../shared/jobs/transcription'
import { operation } from '../operation'

export const transcription = {
  start: operation<
    [projectId: string, audioFileId: string, settings: TranscriptionOptions],
    { jobId: string }
  >('project', 'recording', 'record'),
}
