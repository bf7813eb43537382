/*
 * Picks, by the method of a study, who merges and deletes its codes. Methods without a workspace
 * of linked codes change the codebook files here, in one undo step through change; the others hand
 * over to their own store.
 */
import {
  ANNOTATIONS_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
} from '../../../shared/study/analysisFileNames'
import type { MethodType } from '../../../shared/study/methodTypes'
import { change } from '../../store/change'
import { getProjectMeta } from '../../store/projects'
import { changeAnalyticCode } from '../analytic/analyticWorkspace'
import { mergeCodes, removeCode } from '../coding/codes'
import { changeFrameworkCode } from '../framework/frameworkWorkspace'
import { mergeReflexiveCodes } from '../reflexive/reflexiveCodes'

/** Each with its undo step. */
interface CodeChanges {
  /**
   * Some methods use one function for both members, so the third argument alone tells a merge from
   * a deletion.
   */
  merge(projectId: string, fromCodeId: string, intoCodeId: string): void
  remove(projectId: string, codeId: string): void
}

const CODED_FILES = [CODEBOOK_FILE, ANNOTATIONS_FILE]

const codebookAlone: CodeChanges = {
  merge: (projectId, fromCodeId, intoCodeId) =>
    change(projectId, 'Merge codes', [...CODED_FILES, DIARY_FILE], (study) =>
      mergeCodes(study, fromCodeId, intoCodeId),
    ),
  remove: (projectId, codeId) =>
    change(projectId, 'Delete code', CODED_FILES, (study) => removeCode(study, codeId)),
}

const withAnalyticWorkspace: CodeChanges = {
  merge: changeAnalyticCode,
  remove: changeAnalyticCode,
}

/** A workspace that links codes too is changed together with the codebook, by the method's own store. */
const byMethod: Record<MethodType, CodeChanges> = {
  general: codebookAlone,
  ipa: codebookAlone,
  reflexive_ta: { merge: mergeReflexiveCodes, remove: codebookAlone.remove },
  framework: { merge: changeFrameworkCode, remove: changeFrameworkCode },
  grounded_theory: withAnalyticWorkspace,
  narrative: withAnalyticWorkspace,
  content_analysis: withAnalyticWorkspace,
  custom: codebookAlone,
  other: codebookAlone,
}

/**
 * The method is read at each call, so a result that is held on to wouldn't follow a later change
 * of method.
 */
export const codeChanges = (projectId: string): CodeChanges =>
  byMethod[getProjectMeta(projectId).method_type]
