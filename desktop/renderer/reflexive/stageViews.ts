import type { ComponentType } from 'react'
import { FindingsStage } from './findings/FindingsStage'
import { OrientationStage } from './OrientationStage'
import { ReflexiveHome } from './ReflexiveHome'
import { ReadingStage } from './reading/ReadingStage'
import { ReviewStage } from './review/ReviewStage'
import type { StageHost } from './StageHost'
import type { Stage } from './stages'
import { ThemesStage } from './themes/ThemesStage'

/** Which view each stage shows. Both ways of reading share one, so that the text stays where it is. */
export const STAGE_VIEWS: Record<Stage, ComponentType<StageHost>> = {
  home: ReflexiveHome,
  orientation: OrientationStage,
  familiarise: ReadingStage,
  code: ReadingStage,
  themes: ThemesStage,
  review: ReviewStage,
  findings: FindingsStage,
}
