import { randomUUID } from 'node:crypto'
import { clipWords } from '../../shared/plain/clipWords'
import { PROJECT_TITLE_MAX } from '../../shared/plain/shortLabels'
import { getDb } from '../store/database'
import { heldInterviews } from '../store/projectDetail'
import { getProjectMeta } from '../store/projects'
import type { NewIds } from './withNewIds'

/** A row as the database keeps it, by column. */
export type Row = Record<string, unknown>

/** What the database knows about one project. */
export interface ProjectRows {
  project: Row
  audio_files: Row[]
  transcripts: Row[]
  speakers: Row[]
  /** Never part of a backup. */
  pseudonym_map?: Row[]
}

type Table = Exclude<keyof ProjectRows, 'project'> | 'projects'

/** Interviews still being transcribed are left out: a copy has no job that would ever finish them. */
export function readProjectRows(projectId: string): ProjectRows {
  const held = new Set<unknown>(heldInterviews(projectId).map(({ id }) => id))
  const rows = (table: Table) =>
    getDb()
      .prepare(`SELECT * FROM ${table} WHERE project_id = ? ORDER BY rowid`)
      .all(projectId) as Row[]
  const speakers = getDb()
    .prepare(
      `SELECT speakers.* FROM speakers JOIN transcripts ON transcripts.id = transcript_id
       WHERE project_id = ? ORDER BY speakers.rowid`,
    )
    .all(projectId) as Row[]
  return {
    project: { ...getProjectMeta(projectId) },
    audio_files: rows('audio_files'),
    transcripts: rows('transcripts').filter(({ id }) => !held.has(id)),
    speakers: speakers.filter(({ transcript_id }) => !held.has(transcript_id)),
    pseudonym_map: rows('pseudonym_map'),
  }
}

/** Whether a path leads out of the folder it is named from, on any system. */
export const leavesFolder = (path: unknown): boolean =>
  typeof path === 'string' && (/^([a-z]:|[\\/])/i.test(path) || path.split(/[\\/]/).includes('..'))

const PATHS = ['stored_path', 'processed_path', 'json_path']

const staysInside = (row: Row) => !PATHS.some((column) => leavesFolder(row[column]))

const newIdsFor = (rows: readonly Row[]) =>
  new Map(rows.map(({ id }) => [String(id), randomUUID() as string]))

/**
 * The rows of a copy, without those whose files would lie outside its folder. `findFile` says under which
 * name the copy holds a file.
 */
export function rowsWithNewIds(
  rows: ProjectRows,
  findFile: (path: string) => string,
): { rows: ProjectRows; ids: NewIds } {
  const project_id = randomUUID()
  const audio = rows.audio_files.filter(staysInside)
  const transcripts = rows.transcripts.filter(staysInside)
  const [recordings, interviews] = [newIdsFor(audio), newIdsFor(transcripts)]
  const located = (row: Row): Row => {
    const named = PATHS.filter((column) => typeof row[column] === 'string')
    const found = named.map((column) => [column, findFile(row[column] as string)])
    return { ...row, ...Object.fromEntries(found), project_id }
  }
  return {
    ids: {
      projectId: project_id,
      interviews,
      files: new Map(
        transcripts.map(({ json_path }) => [String(json_path), findFile(String(json_path))]),
      ),
    },
    rows: {
      project: { ...rows.project, id: project_id },
      audio_files: audio.map((row) => ({ ...located(row), id: recordings.get(String(row.id)) })),
      transcripts: transcripts.map((row) => ({
        ...located(row),
        id: interviews.get(String(row.id)),
        audio_file_id: recordings.get(String(row.audio_file_id)) ?? null,
      })),
      speakers: rows.speakers
        .filter(({ transcript_id }) => interviews.has(String(transcript_id)))
        .map((row) => ({
          ...row,
          id: randomUUID(),
          transcript_id: interviews.get(String(row.transcript_id)),
        })),
      pseudonym_map: rows.pseudonym_map?.map((row) => ({ ...row, id: randomUUID(), project_id })),
    },
  }
}

/** The title of a copy, which ends with what it is: a long title gives way to that. */
export function titleOfCopy(title: unknown, mark: '(copy)' | '(restored)'): string {
  const text = String(title)
  const room = PROJECT_TITLE_MAX - ` ${mark}`.length
  return `${text.length > room ? clipWords(text, room - 1) : text} ${mark}`
}

export function insertProjectRows(rows: ProjectRows): void {
  insertRows('projects', [rows.project])
  for (const table of ['audio_files', 'transcripts', 'speakers', 'pseudonym_map'] as const) {
    insertRows(table, rows[table] ?? [])
  }
}

/** A row from another version may know columns that the table lacks: they are left out. */
function insertRows(table: Table, rows: readonly Row[]): void {
  const columns = (getDb().pragma(`table_info(${table})`) as { name: string }[]).map(
    ({ name }) => name,
  )
  for (const row of rows) {
    const known = columns.filter((column) => row[column] !== undefined)
    getDb()
      .prepare(
        `INSERT INTO ${table} (${known.join(', ')})
         VALUES (${known.map((column) => `@${column}`).join(', ')})`,
      )
      .run(row)
  }
}
