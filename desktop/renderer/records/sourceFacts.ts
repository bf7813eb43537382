import type { Said } from '../../shared/speakers/whoSays'

/** Who said something in which interview, and where in it. */
export const sourceFacts = ({ who, where }: Said, ...place: readonly string[]): string =>
  [who, where, ...place].filter(Boolean).join(' · ')
