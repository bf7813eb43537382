import type { PhaseId } from './phases'
import type { StudioDesk } from './StudioDesk'
import type { useInterview } from './useInterview'

/** What the frame hands to each of its parts. */
export interface StudioParts {
  desk: StudioDesk
  phase: PhaseId | ''
  /** The interview at hand, whatever is shown; empty in a study without interviews. */
  caseId: string
  /** The interview that is shown, once it is there. */
  reading: ReturnType<typeof useInterview>
}
