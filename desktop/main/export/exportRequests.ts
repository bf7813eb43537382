import type { exports } from '../../bridge/catalogue/exports'
import type { Handlers } from '../requests/handlers'
import { exportHistory } from '../store/exports'
import { exportInterview } from './exportInterview'
import { unlistedNames } from './unlistedNames'

export const exportRequests: Handlers<typeof exports> = {
  run: exportInterview,
  history: (_request, projectId) => exportHistory(projectId),
  unlistedNames: (_request, projectId) => unlistedNames(projectId),
}
