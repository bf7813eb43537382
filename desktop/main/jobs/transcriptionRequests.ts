import type { diarization } from '../../bridge/catalogue/diarization'
import type { transcription } from '../../bridge/catalogue/transcription'
import type { Handlers } from '../requests/handlers'
import { startIdentification } from './identificationJob'
import { diarisationModelDir } from './identifySpeakers'
import { stillNeeded } from './stillNeeded'
import { startTranscription } from './transcriptionJob'

export const transcriptionRequests: Handlers<typeof transcription> = {
  start: (_request, projectId, recordingId, options) => ({
    jobId: startTranscription(projectId, recordingId, options),
  }),
}

export const diarizationRequests: Handlers<typeof diarization> = {
  status() {
    const ready = diarisationModelDir() !== undefined
    const models =
      'segmentation.onnx and embedding.onnx in desktop/build-resources/diarisation-models'
    const missing = stillNeeded('Speaker identification', 'sherpa-onnx', ready ? undefined : models)
    return { ready, missing }
  },
  start: (_request, projectId, transcriptId, counts) => ({
    jobId: startIdentification(projectId, transcriptId, counts),
  }),
}
