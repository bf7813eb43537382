import { api } from '../../../frame/api'
import { createSaveQueue } from '../../../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../../../frame/saving/unsavedWork'

interface MemoSave {
  projectId: string
  getId: string
  memo: string
}

/** What is written on group themes is saved here while one goes on writing. */
export const memoSaves = joinUnsavedWork(
  createSaveQueue(({ projectId, getId, memo }: MemoSave) =>
    api.ipa.updateGet(projectId, getId, { memo }),
  ),
)

export const memoKey = (projectId: string, getId: string): string =>
  `${projectId}:get-memo:${getId}`
