import { useMemo } from 'react'
import {
  type FrameworkCaseRow,
  frameworkCaseFinder,
} from '../../../shared/framework/frameworkCases'
import type {
  FrameworkCategory,
  FrameworkComparison,
} from '../../../shared/framework/frameworkState'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import type { FrameworkHost } from '../FrameworkHost'
import type { Chart } from '../useChartPlace'
import type { Comparing } from './comparingDrafts'
import type { useComparing } from './useComparing'

export interface ComparisonProps {
  host: FrameworkHost
  /** The rows of the chart. */
  cases: readonly FrameworkCaseRow[]
  comparing: ReturnType<typeof useComparing>
}

/** What stands side by side. */
export interface Compared {
  saved: FrameworkComparison | undefined
  direction: Chart['direction']
  /** In which the cases are compared. */
  category: FrameworkCategory | undefined
  /** Whose categories are compared. */
  row: FrameworkCaseRow | undefined
  /** Both without what the other direction leaves out. */
  cases: readonly FrameworkCaseRow[]
  categories: readonly FrameworkCategory[]
  /** Also of a case that has left the chart. */
  nameOf: (caseId: string) => string
}

/**
 * A new comparison is of the rows and columns of the chart. One that was saved also has those that it names and that
 * have left the chart since: what was thought about them goes on standing beside their words.
 */
export function useCompared({ host, cases, comparing }: ComparisonProps): Compared {
  const { road, project, chart, selected } = host
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const caseGroups = useDraft(road.controller, (draft) => draft.caseGroups)
  const saved = recordIn(
    useDraft(road.controller, (draft) => draft.comparisons),
    chart.savedId,
  )
  const findCase = useMemo(
    () => frameworkCaseFinder({ caseGroups }, project.transcripts),
    [caseGroups, project.transcripts],
  )
  const isRow = (id: string) => recordIn(cases, id) !== undefined
  const chosen = saved?.caseIds ?? currentChoice(comparing, cases)
  const former = chosen.filter((id) => !isRow(id)).flatMap((id) => findCase(id) ?? [])
  const isAcross = saved ? saved.categoryIds.length > 1 : chart.direction === 'case'
  return {
    saved,
    direction: isAcross ? 'case' : 'category',
    category: recordIn(categories, saved?.categoryIds[0] ?? selected),
    row: saved?.caseIds[0]
      ? findCase(saved.caseIds[0])
      : (recordIn(cases, chart.caseId) ?? cases[0]),
    cases:
      chosen.length > 0 ? [...cases.filter(({ id }) => chosen.includes(id)), ...former] : cases,
    categories: categories.filter(
      ({ id, archived }) => !archived || saved?.categoryIds.includes(id),
    ),
    nameOf: (caseId) => findCase(caseId)?.name ?? 'a former case',
  }
}

/** The chosen cases that are still rows; none for all of them. */
export const currentChoice = (
  { chosen }: Pick<Comparing, 'chosen'>,
  cases: readonly FrameworkCaseRow[],
): string[] => chosen.filter((id) => recordIn(cases, id))
