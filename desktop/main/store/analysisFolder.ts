import { existsSync, mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { ANALYSIS_FOLDERS } from '../../shared/notes/analysisFolders'
import { projectDir } from './dataFolder'
import { assertProject } from './projects'
import { writeSafely } from './writeSafely'

/** From the project folder, as undo steps name them. What each holds of interviews is in `ANALYSIS_FILES`. */
export const ANNOTATIONS_FILE = 'analysis/annotations.json'
export const CODEBOOK_FILE = 'analysis/codebook.json'
export const THEMES_FILE = 'analysis/themes.json'
export const TODOS_FILE = 'analysis/todos.json'
export const IPA_FILE = 'analysis/ipa.json'
export const DIARY_FILE = 'analysis/diary.json'
export const STUDY_CONTEXT_FILE = 'analysis/study-context.json'
export const ARRANGEMENTS_FILE = 'analysis/case-arrangements.json'
export const SUPERVISION_FILE = 'analysis/supervision.json'
export const ANALYTIC_FILE = 'analysis/method-workspace.json'
export const FRAMEWORK_FILE = 'analysis/framework.json'
export const REFLEXIVE_FILE = 'analysis/reflexive-ta.json'
export const STUDIO_NOTES_FILE = 'analysis/studio-notes.json'
export const AUDIT_TRAIL_FILE = 'analysis/audit-trail.md'

export type AnalysisFileName =
  | typeof ANNOTATIONS_FILE
  | typeof CODEBOOK_FILE
  | typeof THEMES_FILE
  | typeof TODOS_FILE
  | typeof IPA_FILE
  | typeof DIARY_FILE
  | typeof STUDY_CONTEXT_FILE
  | typeof ARRANGEMENTS_FILE
  | typeof SUPERVISION_FILE
  | typeof ANALYTIC_FILE
  | typeof FRAMEWORK_FILE
  | typeof REFLEXIVE_FILE
  | typeof STUDIO_NOTES_FILE
  | typeof AUDIT_TRAIL_FILE

const inProject = (file: AnalysisFileName) => (projectId: string) =>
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
export const analyticPath = inProject(ANALYTIC_FILE)
export const frameworkPath = inProject(FRAMEWORK_FILE)
export const reflexivePath = inProject(REFLEXIVE_FILE)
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
