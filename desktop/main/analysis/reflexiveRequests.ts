/*
 * Connects the requests of a reflexive study to its workspace, to passage coding and to the text
 * export. Each handler passes its arguments on.
 */
import type { reflexive } from '../../bridge/catalogue/reflexive'
import type { Handlers } from '../app/handlers'
import { codeSourcePassage } from './codeSourcePassage'
import { exportReflexiveText } from './exportReflexiveText'
import { methodExport } from './methodExport'
import { reflexiveStudy } from './methodStudies'
import { readReflexive, saveReflexive } from './reflexiveWorkspace'

export const reflexiveRequests: Handlers<typeof reflexive> = {
  read: (_request, projectId) => readReflexive(projectId),
  save: (_request, ...save) => saveReflexive(...save),
  code(_request, projectId, input) {
    // The answer is not used: the call stops studies of another method before they are coded.
    reflexiveStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: methodExport(exportReflexiveText),
}
