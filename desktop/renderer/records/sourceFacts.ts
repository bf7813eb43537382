import type { Annotation } from '../../shared/coding/annotations'
import { whoAndWhere } from '../../shared/speakers/whoAndWhere'

/** Who said something in which interview, and where in it. */
export const sourceFacts = (
  who: string,
  { transcript_title }: Annotation,
  ...where: readonly string[]
): string => [...whoAndWhere(who, transcript_title), ...where].filter(Boolean).join(' · ')
