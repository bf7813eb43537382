/*
 * Turns codebook requests into calls on the stored codes. Adding and updating go through change,
 * which gets a label, the file concerned and a function that does the writing. Splitting, merging
 * and removing are handed straight to their helpers, so a step for those has to be made there.
 */
import type { codebook } from '../../../bridge/catalogue/codebook'
import { CODEBOOK_FILE } from '../../../shared/study/analysisFileNames'
import { type Handlers, OK } from '../../requests/handlers'
import { change } from '../../store/change'
import { quoteName } from '../../store/quoteName'
import type { ChangingStudy } from '../../store/writeRecords'
import { addCode, listCodes, updateCode } from '../coding/codes'
import { splitReflexiveCode } from '../reflexive/reflexiveCodes'
import { exportCodebookMarkdown } from './codebookMarkdown'
import { codeChanges } from './codeChanges'

export const codebookRequests: Handlers<typeof codebook> = {
  list: (_request, projectId) => listCodes(projectId),
  add: (_request, projectId, input) =>
    change(projectId, `Add code${quoteName(input.name)}`, [CODEBOOK_FILE], (study) =>
      addCode(study, input),
    ),
  update(_request, projectId, codeId, patch) {
    // An empty name counts as no name, so that patch is labelled as an edit.
    const label = patch.name ? 'Rename code' : 'Edit code'
    const update = (study: ChangingStudy) => updateCode(study, codeId, patch)
    const typing = { joinsWithin: 0, meta: { codeId } }
    return change(projectId, label, [CODEBOOK_FILE], update, typing)
  },
  split: (_request, ...split) => splitReflexiveCode(...split),
  merge(_request, projectId, fromCodeId, intoCodeId) {
    // Nothing the merge returns is passed on; a caller learns of failure only through a thrown
    // error.
    codeChanges(projectId).merge(projectId, fromCodeId, intoCodeId)
    return OK
  },
  remove(_request, projectId, codeId) {
    codeChanges(projectId).remove(projectId, codeId)
    return OK
  },
  exportMarkdown: (_request, projectId, options) => ({
    output_path: exportCodebookMarkdown(projectId, options),
  }),
}
