import type { AnalyticState, FindingsSection } from '../../../shared/analytic/analyticState'
import { moveItem } from '../../../shared/plain/moveItem'

type Change = (state: AnalyticState) => AnalyticState

/** Changes nothing once the section is gone. */
export const changeSection =
  (sectionId: string, change: (section: FindingsSection) => Partial<FindingsSection>): Change =>
  (state) =>
    state.findingsSections?.some(({ id }) => id === sectionId)
      ? {
          ...state,
          findingsSections: state.findingsSections.map((section) =>
            section.id === sectionId ? { ...section, ...change(section) } : section,
          ),
        }
      : state

/** Swaps a section with the one before or after it. */
export const moveSection =
  (sectionId: string, step: -1 | 1): Change =>
  (state) => {
    const before = state.findingsSections ?? []
    const findingsSections = moveItem(before, sectionId, step)
    return findingsSections === before ? state : { ...state, findingsSections }
  }

export const removeSection =
  (sectionId: string): Change =>
  (state) => ({
    ...state,
    findingsSections: state.findingsSections?.filter(({ id }) => id !== sectionId),
  })
