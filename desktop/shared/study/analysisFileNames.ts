/** From the project folder, as undo steps name them: the page reads again what an undo has changed. */
export const ANNOTATIONS_FILE = 'analysis/annotations.json'
export const CODEBOOK_FILE = 'analysis/codebook.json'
export const THEMES_FILE = 'analysis/themes.json'
export const TODOS_FILE = 'analysis/todos.json'
export const IPA_FILE = 'analysis/ipa.json'
export const DIARY_FILE = 'analysis/diary.json'
export const STUDY_CONTEXT_FILE = 'analysis/study-context.json'
export const ARRANGEMENTS_FILE = 'analysis/case-arrangements.json'
export const SUPERVISION_FILE = 'analysis/supervision.json'
/**
 * Neither this path nor its file name contains the constant's word: a search for “analytic” finds
 * the constant, not the file on disk.
 */
export const ANALYTIC_FILE = 'analysis/method-workspace.json'
export const FRAMEWORK_FILE = 'analysis/framework.json'
export const REFLEXIVE_FILE = 'analysis/reflexive-ta.json'
export const STUDIO_NOTES_FILE = 'analysis/studio-notes.json'
/**
 * The only one that is Markdown and not JSON, so code that parses whatever file it is given by
 * name has to leave it out.
 */
export const AUDIT_TRAIL_FILE = 'analysis/audit-trail.md'

/**
 * Each constant has its exact path as its type, so any other string is refused where this type is
 * asked for. A new file needs a line here as well as its constant.
 */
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
