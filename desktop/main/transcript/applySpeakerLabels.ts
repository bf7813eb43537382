import { patchSegment } from '../../shared/transcript/patchSegment'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'

/** Gives turns the speakers that were found for them, by turn id; `unmatched` counts turns that are gone. */
export function applySpeakerLabels(
  document: TranscriptDocument,
  labels: ReadonlyMap<string, string>,
): { document: TranscriptDocument; unmatched: number } {
  let matched = 0
  const segments = document.segments.map((segment) => {
    const speaker = labels.get(segment.id)
    if (speaker === undefined) return segment
    matched++
    return patchSegment(segment, { speaker })
  })
  return { document: { ...document, segments }, unmatched: labels.size - matched }
}
