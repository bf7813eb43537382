import type { Annotation } from '../../shared/coding/annotations'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { listAnnotations } from '../analysis/coding/annotations'
import { movedExtracts } from '../analysis/coding/movedExtracts'
import { logFailure } from '../store/logFailure'
import { loadTranscript } from '../store/transcriptDocuments'
import { extractsAsBefore, rememberExtract } from './extractsAsBefore'
import { extractsTypedOver } from './extractsTypedOver'

/**
 * A study's extracts as they are once the interview is saved; none when all stay as they are. Damaged extracts must not
 * keep the words of the interview from being saved.
 */
export function extractsAfter(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
  list: (projectId: string) => readonly Annotation[] = listAnnotations,
): readonly Annotation[] | undefined {
  try {
    let before: TranscriptDocument | null = null
    const stored = () => {
      before ??= storedDocument(projectId, transcriptId)
      return before
    }
    const extracts = list(projectId)
    const moved =
      movedExtracts(extracts, transcriptId, stored, document, rememberExtract) ?? extracts
    const typed = extractsTypedOver(transcriptId, extracts, moved, stored, document)
    const after = extractsAsBefore(projectId, transcriptId, typed, document)
    return after === extracts ? undefined : after
  } catch (error) {
    logFailure(`The extracts of interview ${transcriptId} could not follow it`, error)
    return undefined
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
