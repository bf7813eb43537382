import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { GroundedBuilder } from './GroundedBuilder'

/** Which view each stage of grounded theory shows, and what they remember of each other. */
export function useGroundedStages(host: AnalyticHost): MethodStages {
  const { road, selected, select } = host
  return {
    organise: { view: <GroundedBuilder {...{ road, selected, select }} detail={() => null} /> },
  }
}
