/*
 * Answers with the first thing that stands in the way of a review, or undefined when nothing does.
 * The order of the checks decides which message is seen.
 */
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import type { ContentUnit } from './findUnits'

export const NO_CODING_UNIT = 'Describe your coding unit before marking this unit reviewed.'

/** What has to be done before a unit can be marked reviewed. */
export function reviewGate(
  { orientation, categories }: Pick<AnalyticState, 'orientation' | 'categories'>,
  { source, decision }: Pick<ContentUnit, 'source' | 'decision'>,
): string | undefined {
  if (!source) return 'Restore the missing source before reviewing this unit.'
  if (!orientation.unit.trim()) return NO_CODING_UNIT
  const assigned = decision?.categoryIds ?? []
  // Comes before the scope is looked at, so an archived category also holds back a unit that is
  // set aside.
  if (categories.some(({ id, archived }) => archived && assigned.includes(id))) {
    return 'Replace or remove archived category assignments before reviewing.'
  }
  if (!decision?.excluded && assigned.length === 0) {
    return 'Assign a category, or set this unit aside if it is outside your scope.'
  }
  return undefined
}
