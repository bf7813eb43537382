import type { AnalyticCategory, AnalyticState, ContentUnitDecision } from './analyticState'
import { contentUnitStatus } from './contentUnits'

/** Stands beside every count, on screen and in documents. */
export const CONTENT_COUNT_CAVEAT =
  'Counts refer only to reviewed, included source units. Categories can overlap. These are not participant counts or measures of importance.'

/** The units of one interview in one category. */
export interface CoverageCell {
  units: number
  /** Those that are reviewed. */
  counted: number
  /** Whether one of them needs another look. */
  attention: boolean
}

/** What a place of the grid without units reads as. */
export const EMPTY_COVERAGE_CELL: CoverageCell = { units: 0, counted: 0, attention: false }

/** By interview, then by category, for passages whose interview is known. */
export function contentCoverage(
  state: Pick<AnalyticState, 'units'>,
  transcriptOf: (annotationId: string) => string | undefined,
): Map<string, Map<string, CoverageCell>> {
  const coverage = new Map<string, Map<string, CoverageCell>>()
  for (const [annotationId, unit] of Object.entries(state.units)) {
    const transcriptId = transcriptOf(annotationId)
    if (unit.excluded || !transcriptId) continue
    for (const categoryId of unit.categoryIds) {
      const row = coverage.get(transcriptId) ?? new Map<string, CoverageCell>()
      coverage.set(transcriptId, row)
      row.set(categoryId, withUnit(row.get(categoryId), unit))
    }
  }
  return coverage
}

const withUnit = (cell = EMPTY_COVERAGE_CELL, unit: ContentUnitDecision): CoverageCell => ({
  units: cell.units + 1,
  counted: cell.counted + Number(unit.reviewed),
  attention: cell.attention || contentUnitStatus(unit) === 'Needs another look',
})

const countedUnits = (state: Pick<AnalyticState, 'units'>) =>
  Object.values(state.units).filter((unit) => unit.reviewed && !unit.excluded)

export const contentCountedUnits = (state: Pick<AnalyticState, 'units'>): number =>
  countedUnits(state).length

/** A unit in two categories counts in both. */
export function contentCounts(
  state: Pick<AnalyticState, 'units' | 'categories'>,
): { category: AnalyticCategory; count: number }[] {
  const counted = countedUnits(state)
  return state.categories
    .filter((category) => !category.archived)
    .map((category) => ({
      category,
      count: counted.filter((unit) => unit.categoryIds.includes(category.id)).length,
    }))
}
