import { has } from '../plain/has'
import type { MethodType } from '../study/methodTypes'
import type { AnalyticMethod } from './analyticState'

/** Whether a study of this method keeps its analysis in the workspace that three methods share. */
export const hasAnalyticWorkspace = (method: MethodType): method is AnalyticMethod =>
  has(['content_analysis', 'grounded_theory', 'narrative'], method)
