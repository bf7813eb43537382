/*
 * Answers the page's requests for a reflexive study by handing them to the workspace, to passage
 * coding and to the export. Reading and saving leave the check of the method to the workspace.
 */
import type { reflexive } from '../../../bridge/catalogue/reflexive'
import type { ReflexiveExportOptions } from '../../../shared/export/exportStyle'
import type { Handlers } from '../../requests/handlers'
import { codeSourcePassage } from '../coding/codeSourcePassage'
import { methodExport } from '../studio/methodExport'
import { reflexiveStudy } from '../studio/methodStudies'
import { exportReflexiveText } from './exportReflexiveText'
import { readReflexive, saveReflexive } from './reflexiveWorkspace'

export const reflexiveRequests: Handlers<typeof reflexive> = {
  read: (_request, projectId) => readReflexive(projectId),
  save: (_request, ...save) => saveReflexive(...save),
  code(_request, projectId, input) {
    // Called for its refusal alone: it throws for a study of another method before any passage is
    // coded.
    reflexiveStudy(projectId)
    return codeSourcePassage(projectId, input)
  },
  export: methodExport(
    (options?: ReflexiveExportOptions) => ({ kind: 'reflexive', decisions: options?.decisions }),
    exportReflexiveText,
  ),
}
