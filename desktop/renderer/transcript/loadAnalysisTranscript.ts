import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { loadLatestTranscript, transcriptKey, transcriptSaves } from './transcriptSaves'

/** An interview with every correction stored, and the notes on it that may still wait. */
export async function loadAnalysisTranscript(
  projectId: string,
  transcriptId: string,
): Promise<TranscriptDocument> {
  await storeCorrections(projectId, transcriptId)
  return loadLatestTranscript(projectId, transcriptId)
}

/** Fails when the interview can't be analysed yet, because corrections of it can't be saved. */
export async function storeCorrections(projectId: string, transcriptId: string): Promise<void> {
  const key = transcriptKey(projectId, transcriptId)
  const isStored = await transcriptSaves.flush(key)
  if (!isStored && !transcriptSaves.peek(key)?.isOnlyNotes) {
    throw new Error(
      'This interview has corrections waiting to save. Return to Edit transcript and retry the save before analysing it.',
    )
  }
}
