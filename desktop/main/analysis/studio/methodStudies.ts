import { hasAnalyticWorkspace } from '../../../shared/analytic/hasAnalyticWorkspace'
import type { MethodType } from '../../../shared/study/methodTypes'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { getProjectDetail } from '../../store/projectDetail'

/** Asked before a workspace is read or written: answers the study, unless its method has another one. */
const studyWith =
  (accepts: (method: MethodType) => boolean, refusal: string) =>
  (projectId: string): ProjectDetail => {
    const study = getProjectDetail(projectId)
    if (!accepts(study.method_type)) throw new Error(refusal)
    return study
  }

export const analyticStudy = studyWith(
  hasAnalyticWorkspace,
  'This study uses a different analysis workspace.',
)
export const frameworkStudy = studyWith(
  (method) => method === 'framework',
  'This workspace belongs to a framework analysis study.',
)
export const reflexiveStudy = studyWith(
  (method) => method === 'reflexive_ta',
  'This workspace belongs to a reflexive thematic analysis study.',
)
