import type { Annotation } from '../coding/annotations'
import type { AnalyticCategory, ComparisonKind, GroundedComparisonRecord } from './analyticState'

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

/** Where the items of comparisons are found by their ids. */
export interface ComparedMaterial {
  category: (id: string) => Pick<AnalyticCategory, 'name'> | undefined
  extract: (id: string) => Pick<Annotation, 'transcript_title'> | undefined
}

/** "Interview 02 / Waiting": a category by its name, an incident by its interview. */
export const comparedNames = (comparison: Sides, { category, extract }: ComparedMaterial): string =>
  comparisonItems(comparison)
    .map(({ kind, id }) =>
      kind === 'category'
        ? (category(id)?.name ?? 'Unavailable category')
        : extract(id)?.transcript_title || 'Unavailable incident',
    )
    .join(' / ')

export const comparisonTitle = (
  comparison: Sides & Pick<GroundedComparisonRecord, 'title'>,
  material: ComparedMaterial,
): string => comparison.title?.trim() || comparedNames(comparison, material)
