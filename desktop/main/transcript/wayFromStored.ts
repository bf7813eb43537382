import type { Annotation } from '../../shared/coding/annotations'
import { resolveStatementSpan } from '../../shared/coding/statementSpan'
import { byId } from '../../shared/plain/byId'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { type Way, wayBetween } from '../analysis/coding/wayBetween'
import { storedDocument } from '../store/transcriptDocuments'

/** Tells how an interview came from what it said before; nothing when that can't be read. */
export type ReadWay = (extracts: readonly Annotation[]) => Way | undefined

/**
 * For an interview that is about to be saved. Reading the stored one takes a while: it is done once for all who ask, and
 * not at all when nothing was typed and their extracts are where they should be.
 */
export function wayFromStored(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
  typed?: unknown,
): ReadWay {
  const turns = byId(document.segments)
  const isInPlace = (extract: Annotation) =>
    resolveStatementSpan(extract, turns.get(extract.segment_id ?? '')?.text ?? '') !== undefined
  let way: Way | undefined
  return (extracts) => {
    if (way) return way
    const isSame = Array.isArray(typed) && typed.length === 0 && extracts.every(isInPlace)
    const before = isSame ? document : storedDocument(projectId, transcriptId)
    if (before) way = wayBetween(before, document, typed)
    return way
  }
}
