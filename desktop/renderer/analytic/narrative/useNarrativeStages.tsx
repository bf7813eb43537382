import type { AnalyticHost, MethodStages } from '../AnalyticHost'

/** Which view each stage of narrative analysis shows, and what they remember of each other. */
export function useNarrativeStages(_host: AnalyticHost): MethodStages {
  return {}
}
