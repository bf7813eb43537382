import { onOneLine } from '../plain/onOneLine'
import { reviseAnalyticCategory } from './analyticCategories'
import type { AnalyticCategory, AnalyticState, ContentUnitDecision } from './analyticState'

export const EMPTY_CONTENT_UNIT: ContentUnitDecision = {
  categoryIds: [],
  summary: '',
  excluded: false,
  reviewed: false,
}

/** A signature without the mark says that the unit was reviewed, and changed since. */
export function contentUnitStatus(
  unit?: ContentUnitDecision,
): 'Reviewed' | 'Needs another look' | 'In progress' | 'Not started' {
  if (unit?.reviewed) return 'Reviewed'
  if (unit?.signature) return 'Needs another look'
  const isBegun = unit && (unit.summary.trim() || unit.categoryIds.length || unit.excluded)
  return isBegun ? 'In progress' : 'Not started'
}

/** Every edit takes the review mark away. */
export function changeContentUnit(
  state: AnalyticState,
  annotationId: string,
  patch: Partial<ContentUnitDecision>,
): AnalyticState {
  const { fallen: _, ...unit } = state.units[annotationId] ?? EMPTY_CONTENT_UNIT
  return {
    ...state,
    units: { ...state.units, [annotationId]: { ...unit, ...patch, reviewed: false } },
  }
}

/** What a reviewer goes by: when it changes, the units of the category need another look. */
const DEFINING_FIELDS = ['name', 'definition', 'inclusion', 'exclusion', 'archived'] as const

/** Blanks more or less define nothing. */
const meaningOf = (value: string | boolean = false) =>
  typeof value === 'string' ? onOneLine(value) : value

export function changeContentCategory(
  state: AnalyticState,
  categoryId: string,
  change: (category: AnalyticCategory) => Partial<AnalyticCategory>,
): AnalyticState {
  const category = state.categories.find(({ id }) => id === categoryId)
  if (!category) return state
  const patch = change(category)
  const isRedefined = DEFINING_FIELDS.some(
    (field) => field in patch && meaningOf(patch[field]) !== meaningOf(category[field]),
  )
  const categories = state.categories.map((other) =>
    other === category ? { ...category, ...patch } : other,
  )
  return { ...state, categories, units: isRedefined ? reopen(state, [categoryId]) : state.units }
}

export const reviseContentCategory = (
  state: AnalyticState,
  priorCategoryIds: string[],
  category: AnalyticCategory,
): AnalyticState => ({
  ...reviseAnalyticCategory(state, priorCategoryIds, category),
  units: reopen(state, priorCategoryIds),
})

const reopen = ({ units }: AnalyticState, categoryIds: string[]): AnalyticState['units'] =>
  Object.fromEntries(
    Object.entries(units).map(([id, unit]) =>
      unit.reviewed && unit.categoryIds.some((categoryId) => categoryIds.includes(categoryId))
        ? [id, { ...unit, reviewed: false, fallen: true }]
        : [id, unit],
    ),
  )

/** Why a passage stands where it does: "Home: placed by Moving, Rent · Work: assigned directly". */
export function contentUnitPlacement(
  state: Pick<AnalyticState, 'categories'>,
  unit: Pick<ContentUnitDecision, 'categoryIds' | 'excluded'> | undefined,
  codeIds: readonly string[],
  codeName: (codeId: string) => string,
): string {
  if (unit?.excluded) return 'Set aside, outside the scope of this analysis'
  const places = (unit?.categoryIds ?? []).flatMap((categoryId) => {
    const category = state.categories.find(({ id }) => id === categoryId)
    if (!category) return []
    const codes = category.codeIds.filter((id) => codeIds.includes(id)).map(codeName)
    const reason = codes.length ? `placed by ${codes.join(', ')}` : 'assigned directly'
    return `${category.name}: ${reason}`
  })
  return places.join(' · ') || 'Not assigned to a category yet'
}

export const contentCategoryRules = (
  category: Pick<AnalyticCategory, 'inclusion' | 'exclusion'>,
): [heading: string, text: string][] => [
  ['Include', category.inclusion.trim() || 'Not written yet'],
  ['Exclude', category.exclusion.trim() || 'Not written yet'],
]

/** Ids of the units that stand in a category, in the order in which they were decided on. */
export const assignedUnits = (
  { units }: Pick<AnalyticState, 'units'>,
  categoryId: string,
): string[] =>
  Object.keys(units).filter((id) => {
    const unit = units[id]
    return unit && !unit.excluded && unit.categoryIds.includes(categoryId)
  })
