import type { diarization } from '../../bridge/catalogue/diarization'
import type { transcription } from '../../bridge/catalogue/transcription'
import type { Handlers } from '../requests/handlers'
import { startIdentification } from './identificationJob'
import { diarisationModelDir } from './identifySpeakers'
import { startTranscription } from './transcriptionJob'

export const transcriptionRequests: Handlers<typeof transcription> = {
  start: (_request, projectId, recordingId, options) => ({
    jobId: startTranscription(projectId, recordingId, options),
  }),
}

export const diarizationRequests: Handlers<typeof diarization> = {
  status: () => ({ ready: diarisationModelDir() !== undefined }),
  start: (_request, projectId, transcriptId, counts) => ({
    jobId: startIdentification(projectId, transcriptId, counts),
  }),
}
