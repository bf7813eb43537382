import { join } from 'node:path'
import type { AnalysisFileName } from '../../shared/study/analysisFileNames'
import { projectDir } from './dataFolder'
import { writeJson } from './jsonFiles'

/**
 * The id of a study of which a change is recorded. Whatever writes what undo puts back asks for it, and
 * `change` gives it: a change without its undo step does not compile.
 */
export type ChangingStudy = string & { readonly isChanging: true }

/** For what leaves no step: things moved about, and what only follows from something else. */
export const withoutUndo = (projectId: string): ChangingStudy => projectId as ChangingStudy

/** Replaces one of the analysis files that undo puts back. */
export const writeRecords = (
  projectId: ChangingStudy,
  file: AnalysisFileName,
  records: unknown,
): void => writeJson(join(projectDir(projectId), file), records)
