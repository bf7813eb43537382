import type { ReactNode } from 'react'
import { Waiting } from '../../frame/controls/Waiting'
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
  return model ? children(model) : <Waiting>Opening themes…</Waiting>
}
