import type { ReactNode } from 'react'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { OpenSource } from '../coding/useOpenSource'
import type { Reading } from '../coding/useStagePlace'
import type { StudioRoad } from '../studio/useWorkspace'
import type { Stage } from './stages'
import type { Chart } from './useChartPlace'

/** What the studio hands to its stages. */
export interface FrameworkHost {
  project: ProjectDetail
  /** Changes the framework: `edit` for typing, `act` for a step of its own. Its `controller` holds the draft. */
  road: StudioRoad<FrameworkState>
  /** Id of the category in hand, archived or not; empty for none. */
  selected: string
  select: (categoryId: string) => void
  /** Leads to another stage, where another interview can be in hand. */
  go: (stage: Stage, place?: Partial<Reading>) => void
  /** Where one is in the chart, also from another stage: what it names may be gone. */
  chart: Chart
  /** Shows where an extract was said. */
  openSource: OpenSource
}

export interface StageView {
  view: ReactNode
  /** Stands beside the names of the stages. */
  tools?: ReactNode
}

/** An interview to be coded, from where it was read last. */
export const readingOf = (caseId: string): Partial<Reading> => ({
  caseId,
  mode: 'code',
  jump: undefined,
})
