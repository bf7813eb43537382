import type { framework } from '../../bridge/catalogue/framework'
import type { Handlers } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import { codeSourcePassage } from './codeSourcePassage'
import { readFramework, saveFramework } from './frameworkWorkspace'
import { frameworkStudy } from './methodStudies'

export const frameworkRequests: Handlers<typeof framework> = {
  read: (_request, projectId) => readFramework(projectId),
  save: (_request, ...save) => saveFramework(...save),
  code(_request, projectId, input) {
    frameworkStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: notBuilt,
}
