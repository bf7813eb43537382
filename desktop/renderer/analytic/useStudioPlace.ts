import type { AnalyticMethod } from '../../shared/analytic/analyticState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { type StagePlace, useStagePlace } from '../coding/useStagePlace'
import type { OpeningHint } from '../studio/studioRequest'
import { isStage, type Stage } from './stages'

export type StudioPlace = StagePlace<Stage>

const HINTED: Record<OpeningHint, Stage> = { themes: 'organise', findings: 'write' }

export function useStudioPlace(project: ProjectDetail, hint: OpeningHint | undefined) {
  const method = project.method_type as AnalyticMethod
  return useStagePlace<Stage>(project, {
    isStage: (value): value is Stage => isStage(method, value),
    begin(request) {
      if (request?.destination === 'findings') return 'write'
      if (hint) return HINTED[hint]
      return request ? 'read' : 'home'
    },
    pageOf(stage) {
      if (stage === 'home' || stage === 'orientation') return
      return stage === 'write' ? 'findings' : stage === 'read' ? 'annotate' : 'petbuilder'
    },
  })
}
