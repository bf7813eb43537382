import { useMemo } from 'react'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import { type CrossCaseEvidence, crossCaseEvidence } from './evidence/crossCaseEvidence'

/** The themes of all interviews with what stands behind them; none until they have been read. */
export function useCrossCase({ project }: StudioDesk): CrossCaseEvidence | undefined {
  const themes = useIpaThemes(project.id).value
  const annotations = useAnnotations(project.id).value
  return useMemo(
    () => themes && annotations && crossCaseEvidence(project, themes, annotations),
    [project, themes, annotations],
  )
}
