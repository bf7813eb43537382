import type { Annotation } from '../../shared/coding/annotations'

/** Who said something in which interview, and where in it. */
export const sourceFacts = (
  { participant_pseudonym, transcript_title, speaker }: Annotation,
  ...where: readonly string[]
): string =>
  [participant_pseudonym, transcript_title || 'transcript', ...where, speaker]
    .filter(Boolean)
    .join(' · ')
