import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { transcriptKey, transcriptSaves } from './transcriptSaves'

/** An interview as it is stored, with every correction in it. */
export async function loadAnalysisTranscript(
  projectId: string,
  transcriptId: string,
): Promise<TranscriptDocument> {
  if (!(await transcriptSaves.flush(transcriptKey(projectId, transcriptId)))) {
    throw new Error(
      'This interview has corrections waiting to save. Return to Edit transcript and retry the save before analysing it.',
    )
  }
  return api.transcript.load(projectId, transcriptId)
}
