/*
 * Answers requests on a study's framework by passing each one on without its leading request
 * object: reading and saving go to the workspace, a passage to the lookup in the sources.
 */
import type { framework } from '../../../bridge/catalogue/framework'
import type { Handlers } from '../../requests/handlers'
import { codeSourcePassage } from '../coding/codeSourcePassage'
import { methodExport } from '../studio/methodExport'
import { frameworkStudy } from '../studio/methodStudies'
import { exportFrameworkText } from './exportFrameworkText'
import { openFramework, saveFramework } from './frameworkWorkspace'

export const frameworkRequests: Handlers<typeof framework> = {
  read: (_request, projectId) => openFramework(projectId),
  save: (_request, ...save) => saveFramework(...save),
  code(_request, projectId, input) {
    // Called for what it throws, not for its result: an error here keeps the lookup below from
    // running.
    frameworkStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: methodExport(() => ({ kind: 'framework' }), exportFrameworkText),
}
