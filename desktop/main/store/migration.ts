import type { Database } from 'better-sqlite3'
import { NOW } from './schema'

/** In the order in which they were introduced. */
const ADDED_COLUMNS: [table: string, column: string, definition: string][] = [
  ['projects', 'scene_id', 'TEXT'],
  ['projects', 'cover_id', 'TEXT'],
  ['projects', 'cover_label', 'TEXT'],
  ['projects', 'deadline', 'TEXT'],
  ['projects', 'deadline_label', 'TEXT'],
  ['projects', 'interviewer_name', 'TEXT'],
  ['projects', 'interviewer_avatar_id', 'TEXT'],
  ['audio_files', 'sample_rate', 'INTEGER'],
  ['audio_files', 'processed_path', 'TEXT'],
  ['jobs', 'label', 'TEXT'],
  ['jobs', 'updated_at', 'TEXT'],
  ['jobs', 'outcome', 'TEXT'],
  ['transcripts', 'title', 'TEXT'],
  ['transcripts', 'pseudonymised', 'INTEGER NOT NULL DEFAULT 0'],
  ['transcripts', 'color', 'TEXT'],
  ['transcripts', 'participant_details', 'TEXT'],
  ['transcripts', 'avatar_id', 'TEXT'],
  ['transcripts', 'done', 'INTEGER NOT NULL DEFAULT 0'],
  ['transcripts', 'lost_names', 'INTEGER NOT NULL DEFAULT 0'],
  ['speakers', 'words', 'INTEGER'],
]

const INTERRUPTED =
  'Interrupted: Kelpwick closed while this job was running. If the transcript looks complete, you can simply dismiss this; otherwise run the job again.'

/** Brings a database of any earlier version up to date. Runs on every opening. */
export function migrate(db: Database): void {
  addMissingColumns(db)
  removeRetiredToken(db)
  db.prepare(
    `UPDATE jobs SET status = 'failed', error = ?, finished_at = ${NOW}
     WHERE status IN ('queued', 'running')`,
  ).run(INTERRUPTED)
}

function addMissingColumns(db: Database): void {
  for (const [table, column, definition] of ADDED_COLUMNS) {
    const columns = db.pragma(`table_info(${table})`) as { name: string }[]
    if (columns.some(({ name }) => name === column)) continue
    db.exec(`ALTER TABLE ${table} ADD COLUMN ${column} ${definition}`)
  }
}

function removeRetiredToken(db: Database): void {
  if (!db.prepare("SELECT 1 FROM app_settings WHERE key = 'hf_token'").get()) return
  db.pragma('secure_delete = ON')
  db.exec("DELETE FROM app_settings WHERE key = 'hf_token'")
  db.pragma('wal_checkpoint(TRUNCATE)')
  db.exec('VACUUM')
  // The rebuilt pages stand in the log until now, and the old ones in the file.
  db.pragma('wal_checkpoint(TRUNCATE)')
  console.error('[kelpwick] Removed a stored Hugging Face token; the app no longer uses one.')
}
