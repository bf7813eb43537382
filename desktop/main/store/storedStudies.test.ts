/*
 * Checks that studies kept as JSON can still be read by the code of today. Each kept file maps
 * paths in a project folder to their contents; one test per file makes a project, writes all those
 * contents over it and reads every one back through the function that the application uses. What
 * is read must still hold all that was stored.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { expect, test } from 'vitest'
import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  type AnalysisFileName,
  ARRANGEMENTS_FILE,
  type AUDIT_TRAIL_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  FRAMEWORK_FILE,
  IPA_FILE,
  REFLEXIVE_FILE,
  STUDIO_NOTES_FILE,
  STUDY_CONTEXT_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
  TODOS_FILE,
} from '../../shared/study/analysisFileNames'
import type { MethodType } from '../../shared/study/methodTypes'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { makeWholeStudy } from '../../testing/wholeStudy'
import { ANN } from '../../testing/wholeWorkspaces'
import { readAnalytic } from '../analysis/analytic/analyticWorkspace'
import { listAnnotations } from '../analysis/coding/annotations'
import { listCodes } from '../analysis/coding/codes'
import { listThemes } from '../analysis/coding/themes'
import { readFramework } from '../analysis/framework/frameworkWorkspace'
import { readArrangements } from '../analysis/ipa/caseArrangements'
import { readIpa } from '../analysis/ipa/ipaThemes'
import { getStudioNote } from '../analysis/notes/studioNotes'
import { listDiary } from '../analysis/records/diary'
import { getStudyContext } from '../analysis/records/studyContext'
import { readSupervision } from '../analysis/records/supervisionFile'
import { getTodoPrefs, listTodos } from '../analysis/records/todos'
import { readReflexive } from '../analysis/reflexive/reflexiveWorkspace'
import { projectDir } from './dataFolder'
import { writeJson } from './jsonFiles'
import { loadTranscript } from './transcriptDocuments'

temporaryDataFolder()

type Read = (projectId: string) => unknown

/**
 * The type asks for a reader for each analysis file but the audit trail, so a new file name
 * without one fails the type check.
 */
const READ: Record<Exclude<AnalysisFileName, typeof AUDIT_TRAIL_FILE>, Read> = {
  [ANALYTIC_FILE]: readAnalytic,
  [ANNOTATIONS_FILE]: listAnnotations,
  [ARRANGEMENTS_FILE]: readArrangements,
  [CODEBOOK_FILE]: listCodes,
  [DIARY_FILE]: listDiary,
  [FRAMEWORK_FILE]: readFramework,
  [IPA_FILE]: readIpa,
  [REFLEXIVE_FILE]: readReflexive,
  // This reader answers for one id, so its result is put back under that id to have the shape of
  // the file. A kept study with a note under another id would fail here.
  [STUDIO_NOTES_FILE]: (projectId) => ({ [ANN.id]: getStudioNote(projectId, ANN.id) }),
  [STUDY_CONTEXT_FILE]: getStudyContext,
  [SUPERVISION_FILE]: readSupervision,
  [THEMES_FILE]: listThemes,
  // The file holds the list and its preferences side by side, but two functions read them.
  [TODOS_FILE]: (projectId) => ({ items: listTodos(projectId), ...getTodoPrefs(projectId) }),
}

/**
 * The interview's id is the file name without its ending: transcripts/one.json is loaded as "one".
 */
const readInterview =
  (file: string): Read =>
  (projectId) =>
    loadTranscript(projectId, basename(file, '.json'))

/** By the day on which they were kept: `node tools/study/keep.mjs` adds those of today. */
const kept = join(import.meta.dirname, '../../testing/studies')

for (const path of readdirSync(kept, { recursive: true, encoding: 'utf8' })) {
  if (!path.endsWith('.json')) continue
  test(`a study is all there as it was stored: ${path}`, () => {
    // The outer keys are paths within the project folder, and the values are what those files
    // held.
    const files: Record<string, object> = JSON.parse(readFileSync(join(kept, path), 'utf8'))
    // The method comes from the name of the kept file, so other.json makes a study of the method
    // "other". The cast checks nothing.
    const project = makeWholeStudy(basename(path, '.json') as MethodType)
    for (const [file, content] of Object.entries(files)) {
      writeJson(join(projectDir(project), file), content)
    }
    // A second loop, so that the whole study is in place before the first reader runs.
    for (const [file, content] of Object.entries(files)) {
      const read = READ[file as keyof typeof READ] ?? readInterview(file)
      // Fields that a reader adds to older records pass, while a stored field that is lost or
      // changed fails. Lists must also keep their length.
      expect(read(project), file).toMatchObject(content)
    }
  })
}
