import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { type Way, wayBetween } from '../analysis/coding/wayBetween'
import { loadTranscript } from '../store/transcriptDocuments'

/**
 * How an interview that is about to be saved came from the stored one. Reading that takes a while, and is done for the
 * first who asks. None when it can't be read.
 */
export function wayFromStored(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
  typed?: unknown,
): () => Way | undefined {
  let way: Way | undefined
  return () => {
    const before = way ? null : storedDocument(projectId, transcriptId)
    if (before) way = wayBetween(before, document, typed)
    return way
  }
}

/** A file that can't be read has nothing to compare with, and must not keep the words from being saved. */
export function storedDocument(projectId: string, transcriptId: string): TranscriptDocument | null {
  try {
    return loadTranscript(projectId, transcriptId)
  } catch {
    return null
  }
}
