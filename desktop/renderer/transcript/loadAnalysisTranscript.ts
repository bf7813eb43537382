import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { transcriptKey, transcriptSaves } from './transcriptSaves'

/** An interview as it is stored, with every correction in it. */
export async function loadAnalysisTranscript(
  projectId: string,
  transcriptId: string,
): Promise<TranscriptDocument> {
  await storeCorrections(projectId, transcriptId)
  return api.transcript.load(projectId, transcriptId)
}

/** Fails when the interview can't be analysed yet, because corrections of it can't be saved. */
export async function storeCorrections(projectId: string, transcriptId: string): Promise<void> {
  if (!(await transcriptSaves.flush(transcriptKey(projectId, transcriptId)))) {
    throw new Error(
      'This interview has corrections waiting to save. Return to Edit transcript and retry the save before analysing it.',
    )
  }
}
