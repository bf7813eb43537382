import type { diary } from '../../../bridge/catalogue/diary'
import { diaryAddLabel, diaryNoun } from '../../../shared/records/diaryWording'
import { type Handlers, OK } from '../../requests/handlers'
import { DIARY_FILE } from '../../store/analysisFolder'
import { recordChange, recordChangeCoalesced } from '../../store/history'
import {
  addDiaryEntry,
  findDiaryEntry,
  listDiary,
  removeDiaryEntry,
  updateDiaryEntry,
} from './diary'

/** Milliseconds in which edits of one entry are undone together. */
const TYPING = 20_000

export const diaryRequests: Handlers<typeof diary> = {
  list: (_request, projectId) => listDiary(projectId),
  add(_request, projectId, input) {
    recordChange(projectId, diaryAddLabel(input), [DIARY_FILE])
    return addDiaryEntry(projectId, input)
  },
  update(_request, projectId, entryId, patch) {
    const label = `Edit ${diaryNoun(findDiaryEntry(projectId, entryId))}`
    recordChangeCoalesced(projectId, label, [DIARY_FILE], TYPING)
    return updateDiaryEntry(projectId, entryId, patch)
  },
  remove(_request, projectId, entryId) {
    const label = `Delete ${diaryNoun(findDiaryEntry(projectId, entryId))}`
    recordChange(projectId, label, [DIARY_FILE])
    removeDiaryEntry(projectId, entryId)
    return OK
  },
}
