import Database from 'better-sqlite3'
import { databasePath } from './dataFolder'
import { migrate } from './migration'
import { schemaSql } from './schema'

let connection: Database.Database | undefined

export function openDatabase(): Database.Database {
  if (connection) return connection
  const db = new Database(databasePath())
  try {
    db.pragma('journal_mode = WAL')
    db.pragma('foreign_keys = ON')
    db.pragma('secure_delete = ON')
    db.exec(schemaSql)
    migrate(db)
  } catch (error) {
    db.close()
    throw error
  }
  connection = db
  return db
}

export function getDb(): Database.Database {
  if (!connection) throw new Error('Database not initialised: call openDatabase() first')
  return connection
}

type Table = 'projects' | 'audio_files' | 'transcripts' | 'pseudonym_map'

/** Deletes a row with all that depends on it. */
export function deleteRow(table: Table, id: string): void {
  getDb().prepare(`DELETE FROM ${table} WHERE id = ?`).run(id)
  emptyLog()
}

/** Until then, the database's files still hold the names that were deleted or replaced. */
export function emptyLog(): void {
  try {
    getDb().pragma('wal_checkpoint(TRUNCATE)')
  } catch {
    // The change stands all the same, and the end of the application empties the log.
  }
}

export function closeDatabase(): void {
  connection?.close()
  connection = undefined
}
