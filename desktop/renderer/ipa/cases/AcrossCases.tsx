import type { ReactNode } from 'react'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import type { CrossCaseEvidence } from './evidence/crossCaseEvidence'
import { useCrossCase } from './useCrossCase'

interface AcrossCasesProps {
  desk: StudioDesk
  children: (model: CrossCaseEvidence) => ReactNode
}

/** For a screen of all interviews: it is drawn once their themes are there. */
export function AcrossCases({ desk, children }: AcrossCasesProps) {
  const model = useCrossCase(desk)
  const themes = useIpaThemes(desk.project.id)
  const annotations = useAnnotations(desk.project.id)
  if (model) return children(model)
  return <ReadState of={[themes, annotations]} waiting="Opening themes…" />
}
