/*
 * Answers requests on a study's framework, each without its leading request object: the workspace
 * reads and saves it, and the source lookup finds the passage behind a code.
 */
import type { framework } from '../../bridge/catalogue/framework'
import type { Handlers } from '../app/handlers'
import { codeSourcePassage } from './codeSourcePassage'
import { exportFrameworkText } from './exportFrameworkText'
import { openFramework, saveFramework } from './frameworkWorkspace'
import { methodExport } from './methodExport'
import { frameworkStudy } from './methodStudies'

export const frameworkRequests: Handlers<typeof framework> = {
  read: (_request, projectId) => openFramework(projectId),
  save: (_request, ...save) => saveFramework(...save),
  // The study is fetched first and its result dropped, so an error from that call ends the request
  // before any passage is looked up.
  code(_request, projectId, input) {
    frameworkStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: methodExport(exportFrameworkText),
}
