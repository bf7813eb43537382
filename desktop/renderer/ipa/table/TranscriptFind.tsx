import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'

interface TranscriptFindProps {
  desk: StudioDesk
  open: OpenInterview
}

/** Steps through the places of an interview where something was said. */
export function TranscriptFind(_props: TranscriptFindProps) {
  return null
}
