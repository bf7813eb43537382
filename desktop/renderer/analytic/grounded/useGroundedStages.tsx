import type { AnalyticHost, MethodStages } from '../AnalyticHost'

/** Which view each stage of grounded theory shows, and what they remember of each other. */
export function useGroundedStages(_host: AnalyticHost): MethodStages {
  return {}
}
