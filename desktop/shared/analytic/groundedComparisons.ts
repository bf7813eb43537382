import type { ComparisonKind, GroundedComparisonRecord } from './analyticState'

/** An extract or a category that is held against another. */
export interface ComparisonSide {
  kind: ComparisonKind
  id: string
}

type Sides = Pick<GroundedComparisonRecord, 'leftId' | 'rightId' | 'leftKind' | 'rightKind'>

export const comparisonItems = (comparison: Sides): [ComparisonSide, ComparisonSide] => [
  { kind: comparison.leftKind ?? 'incident', id: comparison.leftId },
  { kind: comparison.rightKind ?? 'incident', id: comparison.rightId },
]

export function comparisonType(comparison: Sides): string {
  const [left, right] = comparisonItems(comparison)
  if (left.kind !== right.kind) return 'Incident and category comparison'
  return left.kind === 'incident' ? 'Incident comparison' : 'Category comparison'
}
