import type { analytic } from '../../bridge/catalogue/analytic'
import type { Handlers } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import { codeSourcePassage } from './codeSourcePassage'
import { analyticStudy } from './methodStudies'

export const analyticRequests: Handlers<typeof analytic> = {
  read: notBuilt,
  save: notBuilt,
  reviewUnit: notBuilt,
  code(_request, projectId, input) {
    analyticStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: notBuilt,
}
