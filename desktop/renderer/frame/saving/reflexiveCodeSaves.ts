import type { CodePatch } from '../../../shared/codes'
import { api } from '../api'
import { createSaveQueue } from './createSaveQueue'
import { holdWindowFor } from './holdWindowFor'

interface CodeEdit {
  projectId: string
  codeId: string
  patch: CodePatch
}

/** Edits of the codebook from every studio; the key is the project's id, a colon and the code's id. */
export const reflexiveCodeSaves = createSaveQueue(saveCode, 650)
holdWindowFor(reflexiveCodeSaves)

async function saveCode({ projectId, codeId, patch }: CodeEdit): Promise<void> {
  if (patch.name?.trim() === '') throw new Error('Give this code a label. Your draft is kept.')
  await api.codebook.update(projectId, codeId, patch)
}
