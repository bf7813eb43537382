/*
 * Answers diary requests by wrapping each write in change, so that it becomes a labelled step that
 * can be undone. The label's noun depends on the entry, which is therefore looked up before the
 * change begins.
 */
import type { diary } from '../../../bridge/catalogue/diary'
import { diaryAddLabel, diaryNoun } from '../../../shared/records/diaryWording'
import { DIARY_FILE } from '../../../shared/study/analysisFileNames'
import { type Handlers, OK } from '../../requests/handlers'
import { change } from '../../store/change'
import type { ChangingStudy } from '../../store/writeRecords'
import {
  addDiaryEntry,
  findDiaryEntry,
  listDiary,
  removeDiaryEntry,
  updateDiaryEntry,
} from './diary'

export const diaryRequests: Handlers<typeof diary> = {
  list: (_request, projectId) => listDiary(projectId),
  add: (_request, projectId, input) =>
    change(projectId, diaryAddLabel(input), [DIARY_FILE], (study) => addDiaryEntry(study, input)),
  update(_request, projectId, entryId, patch) {
    // An unknown id still gets a label; the error comes from updateDiaryEntry.
    const label = `Edit ${diaryNoun(findDiaryEntry(projectId, entryId))}`
    const update = (study: ChangingStudy) => updateDiaryEntry(study, entryId, patch)
    // Edits of the same entry within 20 seconds join into one step. The entry id keeps edits of
    // different entries apart.
    const typing = { joinsWithin: 20_000, meta: { entryId } }
    return change(projectId, label, [DIARY_FILE], update, typing)
  },
  remove(_request, projectId, entryId) {
    const entry = findDiaryEntry(projectId, entryId)
    // One that is gone already would leave a step that undoes nothing.
    if (entry) {
      change(projectId, `Delete ${diaryNoun(entry)}`, [DIARY_FILE], (study) =>
        removeDiaryEntry(study, entry),
      )
    }
    return OK
  },
}
