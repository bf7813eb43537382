/*
 * Joins text from three places with line breaks: fields of the project, the JSON files of the
 * analysis, and the Markdown notes below the analysis folders. The result is one string for
 * searching or comparing, without marks of where each part came from.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { ANALYSIS_FOLDERS } from '../../shared/notes/analysisFolders'
import { analysisFileNames } from './analysisFiles'
import { analysisDir } from './analysisFolder'
import { writingIn } from './namesInWriting'
import { readProjectFile } from './projectFiles'
import { getProjectMeta } from './projects'

/** All that exports of a study can hold of the researcher's own words: its titles, analysis and notes. */
export function studyWriting(projectId: string): string {
  const { title, study_title, description } = getProjectMeta(projectId)
  const records = analysisFileNames
    .filter((file) => file.endsWith('.json'))
    .map((file) => writingIn(readProjectFile(projectId, file)))
  return [title, study_title, description, ...records, ...notes(projectId)].join('\n')
}

/**
 * A folder that isn't there is passed over, since readdirSync would throw. Paths found in
 * subfolders are relative to the folder, hence the second join.
 */
const notes = (projectId: string): string[] =>
  ANALYSIS_FOLDERS.map((name) => join(analysisDir(projectId), name))
    .filter((folder) => existsSync(folder))
    .flatMap((folder) =>
      readdirSync(folder, { recursive: true, encoding: 'utf8' })
        .filter((path) => path.endsWith('.md'))
        .map((path) => readFileSync(join(folder, path), 'utf8')),
    )
