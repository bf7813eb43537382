/*
 * Answers the requests about analytic studies by handing each to the workspace, coding or export
 * function that does the work.
 */
import type { analytic } from '../../bridge/catalogue/analytic'
import type { Handlers } from '../app/handlers'
import { openAnalytic, reviewContentUnit, saveAnalytic } from './analyticWorkspace'
import { codeSourcePassage } from './codeSourcePassage'
import { exportAnalyticText } from './exportAnalyticText'
import { methodExport } from './methodExport'
import { analyticStudy } from './methodStudies'

export const analyticRequests: Handlers<typeof analytic> = {
  read: (_request, projectId) => openAnalytic(projectId),
  save: (_request, projectId, expected, draft, label, coalesce) =>
    saveAnalytic(projectId, expected, draft, label, coalesce),
  reviewUnit: (_request, ...review) => reviewContentUnit(...review),
  // The result of analyticStudy is dropped: it is called for what it may throw, and must come
  // first so that nothing is coded then.
  code(_request, projectId, input) {
    analyticStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: methodExport(exportAnalyticText),
}
