import type { AnalyticState, FindingsSection } from '../../../shared/analytic/analyticState'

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
    const sections = [...(state.findingsSections ?? [])]
    const from = sections.findIndex(({ id }) => id === sectionId)
    const [section, neighbour] = [sections[from], sections[from + step]]
    if (!section || !neighbour) return state
    sections[from] = neighbour
    sections[from + step] = section
    return { ...state, findingsSections: sections }
  }

export const removeSection =
  (sectionId: string): Change =>
  (state) => ({
    ...state,
    findingsSections: state.findingsSections?.filter(({ id }) => id !== sectionId),
  })
