import type { Waveform } from '../../shared/jobs/transcription'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const audio = {
  import: operation<[projectId: string], AudioFileRow | null>('project'),
  remove: operation<[audioFileId: string], OkReply>('recording'),
  waveform: operation<[projectId: string, audioFileId: string], Waveform | null>(
    'project',
    'recording',
  ),
}
