/*
 * Keeps the rows of the projects table and makes the folders that go with them. Values are
 * trimmed, checked or shortened before they reach SQL, so a refused one leaves the row as it was.
 * Functions that go through getProjectMeta or assertProject throw NO_PROJECT for an unknown id,
 * while a bare UPDATE then changes no row and reports nothing. The list is sorted by updated_at: a
 * new title or participant pseudonym and the touch functions set it, whereas scene, cover,
 * interviewer and deadline leave the project in its place.
 */
import { randomUUID } from 'node:crypto'
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { tokenOrNull } from '../../shared/avatars/avatarTokens'
import { isCalendarDay } from '../../shared/plain/calendarDay'
import { twoDigits } from '../../shared/plain/formatTimestamp'
import { has } from '../../shared/plain/has'
import {
  INTERVIEWER_NAME_MAX,
  oneLine,
  PROJECT_COVER_LABEL_MAX,
  PROJECT_DEADLINE_LABEL_MAX,
  PROJECT_TITLE_MAX,
} from '../../shared/plain/shortLabels'
import { isProjectCoverId } from '../../shared/projects/projectCovers'
import { VALID_METHOD_TYPES } from '../../shared/study/methodTypes'
import {
  type Interviewer,
  type NewProject,
  NO_PROJECT,
  type ProjectListItem,
  type ProjectMeta,
} from '../../shared/study/projectRecords'
import { deleteRow, getDb } from './database'
import { projectDir } from './dataFolder'
import { HOLDS_INTERVIEW } from './jobs'
import { NOW } from './schema'

/**
 * Ten ids numbered from 1: index 0 gives the number 1, index 9 the number 10.
 */
const PROJECT_SCENE_IDS = Array.from({ length: 10 }, (_, index) => `scene-${twoDigits(index + 1)}`)

/** The row and its folders, or neither. */
export function createProject(input: NewProject): ProjectMeta {
  const id = randomUUID()
  const title = requiredTitle(input.title)
  // An unknown or absent method is stored as 'other'. setProjectMethod refuses any later change,
  // so this choice is final.
  const method = has(VALID_METHOD_TYPES, input.method_type) ? input.method_type : 'other'
  // The order must be that of the last four columns in the INSERT, as the values are spread into
  // its placeholders. An absent text becomes an empty string.
  const texts = [
    input.researcher_name,
    input.study_title,
    input.participant_pseudonym,
    input.description,
  ].map((text) => text?.trim() ?? '')
  const db = getDb()
  // The row has to come first, because ensureProjectDirs throws for a project that isn't in the
  // table. When making a folder fails, the error leaves the transaction and takes the row back.
  db.transaction(() => {
    db.prepare(
      `INSERT INTO projects (id, title, method_type, researcher_name, study_title, participant_pseudonym, description)
       VALUES (?, ?, ?, ?, ?, ?, ?)`,
    ).run(id, title, method, ...texts)
    ensureProjectDirs(id)
  })()
  // Read back for the columns that the INSERT doesn't name, such as updated_at.
  return getProjectMeta(id)
}

/**
 * Measures after trimming, so spaces around the title don't count towards the limit. A title of
 * spaces alone is refused like a missing one.
 */
function requiredTitle(title: string | undefined): string {
  const trimmed = title?.trim()
  if (!trimmed) throw new Error('Project title is required.')
  if (trimmed.length > PROJECT_TITLE_MAX) {
    throw new Error(`Please shorten the project title to ${PROJECT_TITLE_MAX} characters.`)
  }
  return trimmed
}

export function getProjectMeta(projectId: string): ProjectMeta {
  const row = getDb().prepare('SELECT * FROM projects WHERE id = ?').get(projectId)
  if (!row) throw new Error(NO_PROJECT)
  return row as ProjectMeta
}

/** Makes the folders of a project that exists, keeps what is in them, and answers the project's own. */
export function ensureProjectDirs(projectId: string): string {
  assertProject(projectId)
  const folder = projectDir(projectId)
  for (const name of ['audio', 'transcripts', 'exports']) {
    // With recursive, missing parents are made too and a folder that is already there is no error,
    // so this can run again at any time.
    mkdirSync(join(folder, name), { recursive: true })
  }
  return folder
}

export const isProject = (projectId: string): boolean =>
  getDb().prepare('SELECT 1 FROM projects WHERE id = ?').get(projectId) !== undefined

/** Asked before anything is written: a late save must not bring a deleted study back to disk. */
export function assertProject(projectId: string): void {
  if (!isProject(projectId)) throw new Error(NO_PROJECT)
}

/**
 * The count leaves out transcripts for which a job meets HOLDS_INTERVIEW: of three with one held,
 * it is 2. Projects with the same updated_at are told apart by rowid, the later row first.
 */
export function listProjects(): ProjectListItem[] {
  return getDb()
    .prepare(
      `SELECT projects.*, (
         SELECT COUNT(*) FROM transcripts
         WHERE transcripts.project_id = projects.id
           AND NOT EXISTS (SELECT 1 FROM jobs WHERE ${HOLDS_INTERVIEW})
       ) AS interview_count
       FROM projects ORDER BY updated_at DESC, rowid DESC`,
    )
    .all() as ProjectListItem[]
}

/**
 * With pluck, each row is its bare id instead of an object. The order is not fixed.
 */
export const listProjectIds = (): string[] =>
  getDb().prepare('SELECT id FROM projects').pluck().all() as string[]

/** Moves the project to the top of the list. */
export function touchProject(projectId: string): void {
  getDb().prepare(`UPDATE projects SET updated_at = ${NOW} WHERE id = ?`).run(projectId)
}

/** For what happens all the time: the database is written at most once a minute. */
export function touchWorkedOn(projectId: string): void {
  // An unknown project throws here, before anything is written.
  const age = Date.now() - Date.parse(getProjectMeta(projectId).updated_at)
  // Below 0 once a clock was set back.
  if (age < 0 || age > 60_000) touchProject(projectId)
}

export function renameProject(projectId: string, title: string): void {
  getDb()
    .prepare(`UPDATE projects SET title = ?, updated_at = ${NOW} WHERE id = ?`)
    .run(requiredTitle(title), projectId)
}

export function setParticipantPseudonym(projectId: string, pseudonym: string): void {
  // Called only for its error: the UPDATE alone would pass over an unknown project in silence.
  getProjectMeta(projectId)
  getDb()
    .prepare(`UPDATE projects SET participant_pseudonym = ?, updated_at = ${NOW} WHERE id = ?`)
    .run(pseudonym.trim(), projectId)
}

export function setProjectScene(projectId: string, sceneId: string | null): void {
  // Null skips the check and clears the scene.
  if (sceneId !== null && !has(PROJECT_SCENE_IDS, sceneId)) throw new Error('Unknown scene.')
  getDb().prepare('UPDATE projects SET scene_id = ? WHERE id = ?').run(sceneId, projectId)
}

export function setProjectCover(projectId: string, coverId: string | null): void {
  if (coverId !== null && !isProjectCoverId(coverId)) throw new Error('Unknown cover.')
  getDb().prepare('UPDATE projects SET cover_id = ? WHERE id = ?').run(coverId, projectId)
}

export function setProjectCoverLabel(projectId: string, label: string | null): void {
  getDb()
    .prepare('UPDATE projects SET cover_label = ? WHERE id = ?')
    .run(oneLine(label, PROJECT_COVER_LABEL_MAX), projectId)
}

export function setProjectInterviewer(projectId: string, interviewer: Interviewer | null): void {
  const name = oneLine(interviewer?.name, INTERVIEWER_NAME_MAX)
  // The avatar depends on the name: without one, `name &&` hands on the empty name and tokenOrNull
  // isn't asked, so no avatar stays behind.
  getDb()
    .prepare('UPDATE projects SET interviewer_name = ?, interviewer_avatar_id = ? WHERE id = ?')
    .run(name, name && tokenOrNull(interviewer?.avatarId), projectId)
}

export function setProjectDeadline(
  projectId: string,
  day: string | null,
  label: string | null,
): void {
  if (day !== null && !isCalendarDay(day)) throw new Error('Choose a date.')
  // A label can't outlive its day: with day null and the label "Draft", both columns become null.
  getDb()
    .prepare('UPDATE projects SET deadline = ?, deadline_label = ? WHERE id = ?')
    .run(day, day && oneLine(label, PROJECT_DEADLINE_LABEL_MAX), projectId)
}

/**
 * Never writes. The method that the project already has is accepted quietly, so a caller may send
 * it along unchanged; a different one throws.
 */
export function setProjectMethod(projectId: string, method: string): void {
  if (getProjectMeta(projectId).method_type === method) return
  throw new Error(
    'This project’s research method is fixed. Create a separate project to use a different method.',
  )
}

/** Deletes the row and all that depends on it. The folder is the caller's. */
export function deleteProject(projectId: string): void {
  // Makes an unknown id an error before deleteRow is reached.
  getProjectMeta(projectId)
  deleteRow('projects', projectId)
}
