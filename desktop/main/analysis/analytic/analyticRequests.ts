/*
 * Maps each analytic bridge request to the function that carries it out. The handlers hold no
 * state and drop the request object, passing on the project id and the caller's arguments in
 * order.
 */
import type { analytic } from '../../../bridge/catalogue/analytic'
import type { AnalyticExportOptions } from '../../../shared/export/exportStyle'
import type { Handlers } from '../../requests/handlers'
import { codeSourcePassage } from '../coding/codeSourcePassage'
import { methodExport } from '../studio/methodExport'
import { analyticStudy } from '../studio/methodStudies'
import { openAnalytic, reviewContentUnit, saveAnalytic } from './analyticWorkspace'
import { exportAnalyticText } from './exportAnalyticText'

export const analyticRequests: Handlers<typeof analytic> = {
  read: (_request, projectId) => openAnalytic(projectId),
  save: (_request, projectId, expected, draft, label, coalesce) =>
    saveAnalytic(projectId, expected, draft, label, coalesce),
  reviewUnit: (_request, ...review) => reviewContentUnit(...review),
  code(_request, projectId, input) {
    // The result is unused: the lookup runs first so that, if it throws, no passage is coded for
    // this project.
    analyticStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: methodExport(
    (options?: AnalyticExportOptions) => ({
      kind: 'method-analysis',
      byInterview: options?.byInterview,
    }),
    exportAnalyticText,
  ),
}
