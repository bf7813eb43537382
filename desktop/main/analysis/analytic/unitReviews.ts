import type { AnalyticState, ContentUnitDecision } from '../../../shared/analytic/analyticState'
import { mapValues } from '../../../shared/plain/mapValues'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { extractsById } from '../coding/extractsById'
import { UNREADABLE } from '../studio/keptByInterview'
import { assert } from '../studio/recordChecks'
import type { AnalyticSources } from './checkAnalyticLinks'
import { unitDecisions, unitSignatures } from './unitSignatures'

/** Takes away the marks of content units whose basis has changed since they were reviewed. */
export function refreshUnits(state: AnalyticState, study: ProjectDetail): AnalyticState {
  const reviewed = Object.entries(state.units).filter(([, unit]) => unit.reviewed)
  if (reviewed.length === 0) return state
  const signature = unitSignatures(study.id, state, extractsById(study.id))
  const changed = reviewed.filter(([id, unit]) => {
    const now = signature(id)
    return now !== undefined && unit.signature !== now && unit.signature !== signature(id, true)
  })
  if (changed.length === 0) return state
  const reopened = changed.map(([id, unit]) => [id, { ...unit, reviewed: false }])
  return { ...state, units: { ...state.units, ...Object.fromEntries(reopened) } }
}

/** A mark is only set on the unit under review; others keep theirs while nothing they rest on changes. */
export function acceptUnits(
  draft: AnalyticState,
  before: AnalyticState,
  sources: AnalyticSources,
  underReview: string | undefined,
): AnalyticState['units'] {
  const { study, extracts } = sources
  const [decisionNow, decisionThen] = [unitDecisions(draft), unitDecisions(before)]
  return mapValues(draft.units, (unit, id) => {
    const stored = Object.hasOwn(before.units, id) ? before.units[id] : undefined
    assert(extracts.has(id) || stored, 'That content unit is no longer available.')
    assert(
      !unit.excluded || unit.categoryIds.length === 0,
      'An excluded unit cannot also be assigned to categories.',
    )
    if (!unit.reviewed) return unit
    if (id === underReview) {
      checkReview(id, unit, draft, sources)
      const signature = unitSignatures(study.id, draft, extracts)(id)
      assert(signature, UNREADABLE)
      return { ...unit, signature }
    }
    const signature = stored?.signature ?? unit.signature
    return {
      ...unit,
      reviewed: stored?.reviewed === true && decisionNow(id) === decisionThen(id),
      ...(signature !== undefined && { signature }),
    }
  })
}

function checkReview(
  id: string,
  unit: ContentUnitDecision,
  { orientation, categories }: AnalyticState,
  { extracts, find }: AnalyticSources,
): void {
  assert(orientation.unit.trim(), 'Describe your coding unit before marking units reviewed.')
  assert(
    unit.excluded || unit.categoryIds.length > 0,
    'Assign a category or set this unit aside before marking it reviewed.',
  )
  assert(
    !categories.some((category) => category.archived && unit.categoryIds.includes(category.id)),
    'Replace or remove archived category assignments before reviewing this unit.',
  )
  const extract = extracts.get(id)
  assert(extract, 'Review the missing source before marking this unit reviewed.')
  find(extract)
}
