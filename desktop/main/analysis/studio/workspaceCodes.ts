import {
  ANNOTATIONS_FILE,
  AUDIT_TRAIL_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
} from '../../../shared/study/analysisFileNames'
import { change } from '../../store/change'
import type { ChangingStudy } from '../../store/writeRecords'
import { listAnnotations } from '../coding/annotations'
import { listCodes, mergeCodes, removeCode } from '../coding/codes'
import { assert } from './recordChecks'
import { readWorkspace, type Workspace, writeWorkspace } from './workspaceStore'

/** Runs a change of the codebook, a workspace and what names codes: all of it under one undo step, or none. */
export const changeWithCodes = <Result>(
  { file }: Pick<Workspace<never>, 'file'>,
  projectId: string,
  label: string,
  write: (projectId: ChangingStudy) => Result,
): Result =>
  change(
    projectId,
    label,
    [file, CODEBOOK_FILE, ANNOTATIONS_FILE, DIARY_FILE, AUDIT_TRAIL_FILE],
    write,
  )

/** The codes with another in the place of one, or without it. */
export const replaceCodeId = (
  codeIds: readonly string[],
  from: string,
  into: string | undefined,
): string[] => [...new Set(codeIds.flatMap((id) => (id === from ? (into ?? []) : id)))]

interface Categorised {
  revision: string
  categories: { codeIds: string[] }[]
}

/**
 * For workspaces whose categories link codes: merges a code into another or, without another,
 * removes it, and takes the links along. `links` is what the undo step calls them.
 */
export const categoryCodeChange =
  <State extends Categorised>(workspace: Workspace<State>, links: string) =>
  (projectId: string, fromCodeId: string, intoCodeId?: string): void => {
    const state = readWorkspace(workspace, projectId)
    const codeIds = listCodes(projectId).map(({ id }) => id)
    const isMerge = intoCodeId !== undefined
    assert(
      codeIds.includes(fromCodeId) &&
        (!isMerge || (codeIds.includes(intoCodeId) && intoCodeId !== fromCodeId)),
      'Choose existing, different codes.',
    )
    assert(
      isMerge || !listAnnotations(projectId).some(({ code_ids }) => code_ids.includes(fromCodeId)),
      'This code is applied to passages. Merge it into another code instead of deleting it.',
    )
    const label = `${isMerge ? 'Merge codes' : 'Remove code'} and ${links}`
    changeWithCodes(workspace, projectId, label, (study) => {
      if (isMerge) mergeCodes(study, fromCodeId, intoCodeId)
      else removeCode(study, fromCodeId)
      const categories = state.categories.map((category) => ({
        ...category,
        codeIds: replaceCodeId(category.codeIds, fromCodeId, intoCodeId),
      }))
      writeWorkspace(workspace, study, { ...state, categories })
    })
  }
