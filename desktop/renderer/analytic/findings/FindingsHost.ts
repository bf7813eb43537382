import type { ReactNode } from 'react'
import type { AnalyticState, FindingsSection } from '../../../shared/analytic/analyticState'
import type { DrawPassage } from '../../coding/usePassages'
import type { StudioRoad } from '../../studio/useWorkspace'
import type { FindingsSource } from './DrawnOn'

/** What a method gives to its written account. */
export interface FindingsHost {
  road: StudioRoad<AnalyticState>
  /** Where the page shown last is remembered; the study's id follows. */
  storageKey: string
  newSection: (id: string) => FindingsSection
  introduction: ReactNode
  /** What a section can draw on, in its order. */
  sources: readonly FindingsSource[]
  sourcesTitle: string
  /** Said while there is nothing to draw on. */
  noSources: string
  /** Draws a chosen quotation, and a passage that can be chosen. */
  quote: DrawPassage
  row: DrawPassage
  /** A page after all sections. */
  closing?: { id: string; title: string; page: ReactNode }
}
