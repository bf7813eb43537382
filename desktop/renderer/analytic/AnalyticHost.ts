import type { ReactNode } from 'react'
import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { OpenSource } from '../coding/useOpenSource'
import type { Reading } from '../coding/useStagePlace'
import type { StudioRoad } from '../studio/useWorkspace'
import type { PhaseOf, Stage } from './stages'

/** What the studio hands to the stages of its methods. */
export interface AnalyticHost {
  project: ProjectDetail
  /** Changes the workspace: `edit` for typing, `act` for a step of its own. Its `controller` holds the draft. */
  road: StudioRoad<AnalyticState>
  /** The category in hand or, in narrative analysis, the account; archived or not, and empty for none. */
  selected: string
  select: (id: string) => void
  /** The interview in hand; empty while the study has none. */
  caseId: string
  chooseCase: (caseId: string) => void
  /** Leads to another stage, where another interview can be in hand. */
  go: (stage: Stage, place?: Partial<Reading>) => void
  /** Shows where an extract was said. Hand it to `usePassages` for quotation cards and rows. */
  openSource: OpenSource
  /** Shows approach and scope above the present stage. */
  openApproach: () => void
}

export interface StageView {
  view: ReactNode
  /** Stands at the end of the studio's bar. */
  tools?: ReactNode
}

/** The stages that a method has beside reading. */
export type MethodStages<Method extends AnalyticMethod> = Record<
  Exclude<PhaseOf<Method>, 'read'>,
  StageView
>
