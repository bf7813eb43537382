import type { TranscriptSegment } from './transcriptDocument'

/**
 * Every edit of a turn's text or speaker goes through here: a pseudonymised copy that no longer
 * follows its original is emptied, so that it can't be exported as if it did.
 */
export function patchSegment(
  segment: TranscriptSegment,
  patch: Partial<TranscriptSegment>,
): TranscriptSegment {
  const patched = { ...segment, ...patch }
  if (patched.text !== segment.text && patch.anonymised_text === undefined) {
    patched.anonymised_text = ''
  }
  const hadPseudonym = segment.anonymised_speaker !== undefined
  if (
    patched.speaker !== segment.speaker &&
    hadPseudonym &&
    patch.anonymised_speaker === undefined
  ) {
    patched.anonymised_speaker = ''
  }
  return patched
}
