import type { codebook } from '../../../bridge/catalogue/codebook'
import { type Handlers, OK } from '../../requests/handlers'
import { ANNOTATIONS_FILE, CODEBOOK_FILE } from '../../store/analysisFolder'
import { recordChange } from '../../store/history'
import { quoteName } from '../../store/quoteName'
import { addCode, listCodes, updateCode } from '../coding/codes'
import { splitReflexiveCode } from '../reflexive/reflexiveCodes'
import { exportCodebookMarkdown } from './codebookMarkdown'
import { codeChanges } from './codeChanges'

export const codebookRequests: Handlers<typeof codebook> = {
  list: (_request, projectId) => listCodes(projectId),
  add(_request, projectId, input) {
    recordChange(projectId, `Add code${quoteName(input.name)}`, [CODEBOOK_FILE])
    return addCode(projectId, input)
  },
  update(_request, projectId, codeId, patch) {
    const label = patch.name ? 'Rename code' : 'Edit code'
    recordChange(projectId, label, [CODEBOOK_FILE, ANNOTATIONS_FILE])
    return updateCode(projectId, codeId, patch)
  },
  split: (_request, ...split) => splitReflexiveCode(...split),
  merge(_request, projectId, fromCodeId, intoCodeId) {
    codeChanges(projectId).merge(projectId, fromCodeId, intoCodeId)
    return OK
  },
  remove(_request, projectId, codeId) {
    codeChanges(projectId).remove(projectId, codeId)
    return OK
  },
  exportMarkdown: (_request, projectId) => ({ output_path: exportCodebookMarkdown(projectId) }),
}
