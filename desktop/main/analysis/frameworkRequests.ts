import type { framework } from '../../bridge/catalogue/framework'
import type { Handlers } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import { codeSourcePassage } from './codeSourcePassage'
import { frameworkStudy } from './methodStudies'

export const frameworkRequests: Handlers<typeof framework> = {
  read: notBuilt,
  save: notBuilt,
  code(_request, projectId, input) {
    frameworkStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: notBuilt,
}
