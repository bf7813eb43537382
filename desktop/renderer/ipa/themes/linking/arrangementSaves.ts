import type { CaseArrangement } from '../../../../shared/ipa/caseArrangements'
import { api } from '../../../frame/api'
import { createSaveQueue } from '../../../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../../../frame/saving/unsavedWork'

interface ArrangementSave {
  projectId: string
  arrangement: CaseArrangement
}

/** How the statements of an interview are sorted is saved here, also once another screen has taken its place. */
export const arrangementSaves = joinUnsavedWork(
  createSaveQueue(({ projectId, arrangement }: ArrangementSave) =>
    api.ipaWorkspace.save(projectId, arrangement),
  ),
)

export const arrangementKey = (
  projectId: string,
  { transcript_id, id }: Pick<CaseArrangement, 'transcript_id' | 'id'>,
): string => `${projectId}:${transcript_id}:${id}`

/** Stores every arrangement of a study, or fails with why one could not be. */
export async function storeArrangements(projectId: string): Promise<void> {
  const keys = arrangementSaves.keys().filter((key) => key.startsWith(`${projectId}:`))
  const stored = await Promise.all(keys.map((key) => arrangementSaves.flush(key)))
  const failed = keys[stored.indexOf(false)]
  if (failed === undefined) return
  throw (
    arrangementSaves.getError(failed) ??
    new Error('Your arrangement could not be saved. Retry saving before changing its theme links.')
  )
}
