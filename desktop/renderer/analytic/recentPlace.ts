import type { AnalyticMethod } from '../../shared/analytic/analyticState'
import { read, safeWrite } from '../frame/pageStorage'

/** Where the researcher last worked in a study. */
export interface RecentPlace {
  stage: string
  caseId: string
  /** A category or, in narrative analysis, an account. */
  selected: string
}

const keys: Record<AnalyticMethod, { key: string; selected: 'categoryId' | 'accountId' }> = {
  grounded_theory: { key: 'kw-grounded-recent-', selected: 'categoryId' },
  narrative: { key: 'kw-narrative-recent-', selected: 'accountId' },
  content_analysis: { key: 'kw-content-recent-', selected: 'categoryId' },
}

export function readRecentPlace(
  method: AnalyticMethod,
  projectId: string,
): RecentPlace | undefined {
  try {
    const stored = JSON.parse(read(keys[method].key + projectId))
    const [stage, caseId, selected] = [stored.stage, stored.caseId, stored[keys[method].selected]]
    const text = (value: unknown) => (typeof value === 'string' ? value : '')
    return { stage: text(stage), caseId: text(caseId), selected: text(selected) }
  } catch {
    return undefined
  }
}

export const writeRecentPlace = (
  method: AnalyticMethod,
  projectId: string,
  { stage, caseId, selected }: RecentPlace,
): void =>
  safeWrite(
    keys[method].key + projectId,
    JSON.stringify({ stage, caseId, [keys[method].selected]: selected }),
  )
