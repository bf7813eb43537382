import type { reflexive } from '../../bridge/catalogue/reflexive'
import type { Handlers } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import { codeSourcePassage } from './codeSourcePassage'
import { reflexiveStudy } from './methodStudies'

export const reflexiveRequests: Handlers<typeof reflexive> = {
  read: notBuilt,
  save: notBuilt,
  code(_request, projectId, input) {
    reflexiveStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: notBuilt,
}
