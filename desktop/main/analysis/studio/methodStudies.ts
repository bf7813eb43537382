import { type WorkspaceName, workspaceOf } from '../../../shared/studio/workspaceOf'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { getProjectDetail } from '../../store/projectDetail'

/** Asked before a workspace is read or written: answers the study, unless its method has another one. */
const studyWith =
  (workspace: WorkspaceName, refusal: string) =>
  (projectId: string): ProjectDetail => {
    const study = getProjectDetail(projectId)
    if (workspaceOf(study.method_type) !== workspace) throw new Error(refusal)
    return study
  }

export const analyticStudy = studyWith(
  'analytic',
  'This study uses a different analysis workspace.',
)
export const frameworkStudy = studyWith(
  'framework',
  'This workspace belongs to a framework analysis study.',
)
export const reflexiveStudy = studyWith(
  'reflexive',
  'This workspace belongs to a reflexive thematic analysis study.',
)
