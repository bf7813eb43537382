import type { ReactNode } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import type { ThemeParts } from '../ThemeCounts'
import { PassageDetails } from './PassageDetails'
import { PetDetails } from './PetDetails'
import { TurnDetails } from './TurnDetails'
import type { ThemeEvidence } from './useEvidence'

interface TracedDetailsProps extends ThemeParts {
  evidence: ThemeEvidence
  /** Shown while nothing is traced, or once that is gone. */
  otherwise: ReactNode
}

/** What is known of the place that is traced on the map of a group theme. */
export function TracedDetails({ desk, theme, evidence, otherwise }: TracedDetailsProps) {
  const { traced, branches, trace } = evidence
  if (!traced) return otherwise
  const branch = branches.find(({ petName }) => petName === traced.petName)
  const turn = branch?.turns.find(({ key }) => key === traced.turnKey)
  const isTraced = ({ id }: Annotation) => id === traced.passageId
  const passage = turn?.passages.find(isTraced) ?? theme.passages.find(isTraced)
  const place = { desk, group: theme.name }
  if (passage) return <PassageDetails {...place} passage={passage} line={turn?.line} />
  if (branch && turn) return <TurnDetails {...place} branch={branch} turn={turn} trace={trace} />
  return branch && !traced.turnKey ? <PetDetails {...place} branch={branch} /> : otherwise
}
