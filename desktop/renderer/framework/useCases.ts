import { useMemo } from 'react'
import { type FrameworkCaseRow, frameworkCases } from '../../shared/framework/frameworkCases'
import { useKeptEqual } from '../frame/useKeptEqual'
import { useDraft } from '../studio/useWorkspace'
import type { FrameworkHost } from './FrameworkHost'

/** The rows of the chart. */
export function useCases({ project, road }: Pick<FrameworkHost, 'project' | 'road'>) {
  const { transcripts } = project
  const caseGroups = useDraft(road.controller, (draft) => draft.caseGroups)
  const cases: readonly FrameworkCaseRow[] = useMemo(
    () => frameworkCases({ caseGroups }, transcripts),
    [caseGroups, transcripts],
  )
  return useKeptEqual(cases)
}
