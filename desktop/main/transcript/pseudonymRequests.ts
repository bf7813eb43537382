import type { pseudonym } from '../../bridge/catalogue/pseudonym'
import type { Handlers } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import { listPseudonyms } from '../store/pseudonyms'

export const pseudonymRequests: Handlers<typeof pseudonym> = {
  list: (_request, projectId) => listPseudonyms(projectId),
  add: notBuilt,
  update: notBuilt,
  remove: notBuilt,
  preview: notBuilt,
  apply: notBuilt,
}
