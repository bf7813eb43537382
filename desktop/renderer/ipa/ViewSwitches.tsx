import type { StudioParts } from './StudioParts'

/** At the end of the phases: the other way to look at the same work. */
export function ViewSwitches({ desk, phase, reading }: StudioParts) {
  void [desk, phase, reading]
  return null
}
