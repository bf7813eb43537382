/*
 * Keeps the rows of the transcripts table and hands them out with their marks as booleans instead
 * of numbers. Most single-value edits pass through one private update, which also stamps the row's
 * update time and tells whether a row was found. The marks for diarization, pseudonymisation and
 * lost names are written by statements of their own, which leave that time alone. A row has to be
 * inserted first, because the updates create none.
 */
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { deleteRow, getDb } from './database'
import { storedPath } from './dataFolder'
import { touchProject } from './projects'
import { NOW } from './schema'

type Mark = 'diarized' | 'pseudonymised' | 'done' | 'lost_names'
/**
 * SQLite has no boolean type, so the four marks arrive as numbers and have to go through toMeta
 * before they fit TranscriptMeta.
 */
type TranscriptRow = Omit<TranscriptMeta, Mark> & Record<Mark, number>

type NewTranscript = Pick<
  TranscriptMeta,
  'id' | 'project_id' | 'audio_file_id' | 'json_path' | 'title' | 'language' | 'model_size'
>

const toMeta = (row: TranscriptRow): TranscriptMeta => ({
  ...row,
  diarized: row.diarized === 1,
  pseudonymised: row.pseudonymised === 1,
  done: row.done === 1,
  lost_names: row.lost_names === 1,
})

/**
 * The path goes through storedPath before it is written, so the column holds what that returns and
 * not necessarily what the caller passed. Columns not named here are left to the table's defaults.
 * The project is touched only once the insert has succeeded, since a failing one throws first.
 */
export function insertTranscript(interview: NewTranscript): void {
  getDb()
    .prepare(
      `INSERT INTO transcripts (id, project_id, audio_file_id, json_path, title, language, model_size)
       VALUES (@id, @project_id, @audio_file_id, @json_path, @title, @language, @model_size)`,
    )
    .run({ ...interview, json_path: storedPath(interview.json_path) })
  touchProject(interview.project_id)
}

export function getTranscriptMeta(transcriptId: string): TranscriptMeta | null {
  const row = getDb().prepare('SELECT * FROM transcripts WHERE id = ?').get(transcriptId)
  return row ? toMeta(row as TranscriptRow) : null
}

/** The most recently created first. */
export function listTranscripts(projectId: string): TranscriptMeta[] {
  // Interviews created at the same recorded time are told apart by rowid, so that the later insert
  // still comes first.
  const rows = getDb()
    .prepare('SELECT * FROM transcripts WHERE project_id = ? ORDER BY created_at DESC, rowid DESC')
    .all(projectId) as TranscriptRow[]
  return rows.map(toMeta)
}

export function deleteTranscript(transcriptId: string): void {
  deleteRow('transcripts', transcriptId)
}

export function touchTranscript(transcriptId: string): void {
  getDb().prepare(`UPDATE transcripts SET updated_at = ${NOW} WHERE id = ?`).run(transcriptId)
}

type Column =
  'title' | 'language' | 'color' | 'participant_details' | 'avatar_id' | 'done' | 'status'

/** Whether the interview has a row. */
function change(transcriptId: string, column: Column, value: string | number | null): boolean {
  // SQL parameters can stand for values but not for column names, so the name is written into the
  // statement. The Column type limits it to the names listed above; it must not be widened to a
  // plain string.
  const { changes } = getDb()
    .prepare(`UPDATE transcripts SET ${column} = ?, updated_at = ${NOW} WHERE id = ?`)
    .run(value, transcriptId)
  return changes > 0
}

export function renameTranscript(transcriptId: string, title: string): void {
  const trimmed = title.trim()
  if (!trimmed) throw new Error('The transcript needs a name.')
  change(transcriptId, 'title', trimmed)
}

export function setTranscriptLanguage(transcriptId: string, language: string): void {
  change(transcriptId, 'language', language)
}

export function setTranscriptColor(transcriptId: string, color: string | null): void {
  change(transcriptId, 'color', color || null)
}

export function setTranscriptDetails(transcriptId: string, details: string | null): void {
  // Details of nothing but spaces are stored as null, so there is one way to say that none are
  // given.
  change(transcriptId, 'participant_details', details?.trim() || null)
}

export function setTranscriptAvatar(transcriptId: string, avatarId: string | null): void {
  change(transcriptId, 'avatar_id', avatarId || null)
}

export function setTranscriptDone(transcriptId: string, done: boolean): void {
  // Number turns true into 1 and false into 0, the form that toMeta reads back. An id without a
  // row throws here, while a rename or a new colour for such an id passes silently.
  if (!change(transcriptId, 'done', Number(done))) throw new Error('Unknown transcript.')
}

export function setTranscriptApproved(transcriptId: string, approved: boolean): void {
  if (!change(transcriptId, 'status', approved ? 'final' : 'draft')) {
    throw new Error('Unknown transcript.')
  }
}

export function setTranscriptDiarized(transcriptId: string, diarized: boolean): void {
  getDb()
    .prepare('UPDATE transcripts SET diarized = ? WHERE id = ?')
    .run(Number(diarized), transcriptId)
}

export const markTranscriptDiarized = (transcriptId: string): void =>
  setTranscriptDiarized(transcriptId, true)

export function setTranscriptPseudonymised(transcriptId: string, pseudonymised: boolean): void {
  getDb()
    .prepare('UPDATE transcripts SET pseudonymised = ? WHERE id = ?')
    .run(Number(pseudonymised), transcriptId)
  // Marking an interview as pseudonymised also settles the question of lost names. Taking the mark
  // away leaves lost_names as it was.
  if (pseudonymised) setLostNames(transcriptId, false)
}

/** Until each interview has been compared with the list, which has lost an entry. */
export function presumeLostNames(projectId: string): void {
  // Marks every interview of the project at once, whatever its other marks; setLostNames then
  // clears them one by one.
  getDb().prepare('UPDATE transcripts SET lost_names = 1 WHERE project_id = ?').run(projectId)
}

export function setLostNames(transcriptId: string, lost: boolean): void {
  getDb()
    .prepare('UPDATE transcripts SET lost_names = ? WHERE id = ?')
    .run(Number(lost), transcriptId)
}

export const markTranscriptPseudonymised = (transcriptId: string): void =>
  setTranscriptPseudonymised(transcriptId, true)
