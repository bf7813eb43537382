import { existsSync, mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { ANALYSIS_FOLDERS } from '../../shared/notes/analysisFolders'
import {
  ANNOTATIONS_FILE,
  type AnalysisFileName,
  ARRANGEMENTS_FILE,
  AUDIT_TRAIL_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  IPA_FILE,
  STUDY_CONTEXT_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
  TODOS_FILE,
} from '../../shared/study/analysisFileNames'
import { projectDir } from './dataFolder'
import { assertProject } from './projects'
import { writeSafely } from './writeSafely'

export const inProject = (file: AnalysisFileName) => (projectId: string) =>
  join(projectDir(projectId), file)

export const analysisDir = (projectId: string): string => join(projectDir(projectId), 'analysis')
export const annotationsPath = inProject(ANNOTATIONS_FILE)
export const codebookPath = inProject(CODEBOOK_FILE)
export const themesPath = inProject(THEMES_FILE)
export const todosPath = inProject(TODOS_FILE)
export const ipaPath = inProject(IPA_FILE)
export const diaryPath = inProject(DIARY_FILE)
export const studyContextPath = inProject(STUDY_CONTEXT_FILE)
export const arrangementsPath = inProject(ARRANGEMENTS_FILE)
export const supervisionPath = inProject(SUPERVISION_FILE)
export const auditTrailPath = inProject(AUDIT_TRAIL_FILE)

const CODEBOOK_TEMPLATE = `# Codebook

One section per code. Duplicate the template below for each new code, and link
themes with [[double-bracket]] links so they appear in backlinks.

---

## Example code name

- **Definition:** What this code captures.
- **Inclusion criteria:** When to apply it.
- **Exclusion criteria:** When not to apply it.
- **Example quote:** "…"
- **Linked theme:** [[example theme]]

---
`

/** Makes the analysis folder with its note folders and codebook, and keeps what is there. */
export function ensureAnalysis(projectId: string): void {
  assertProject(projectId)
  const folder = analysisDir(projectId)
  for (const name of [...ANALYSIS_FOLDERS, 'exports']) {
    mkdirSync(join(folder, name), { recursive: true })
  }
  const codebook = join(folder, 'codebook.md')
  if (!existsSync(codebook)) writeSafely(codebook, CODEBOOK_TEMPLATE)
}
