import type { AnalyticHost, MethodStages } from '../AnalyticHost'

/** Which view each stage of content analysis shows, and what they remember of each other. */
export function useContentStages(_host: AnalyticHost): MethodStages {
  return {}
}
