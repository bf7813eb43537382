import { workspaceOf } from '../studio/workspaceOf'
import type { MethodType } from '../study/methodTypes'
import type { AnalyticMethod } from './analyticState'

/** Whether a study of this method keeps its analysis in the workspace that three methods share. */
export const hasAnalyticWorkspace = (method: MethodType): method is AnalyticMethod =>
  workspaceOf(method) === 'analytic'
