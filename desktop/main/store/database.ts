import { existsSync, readdirSync } from 'node:fs'
import Database from 'better-sqlite3'
import { databasePath, isUuid, projectsRoot } from './dataFolder'
import { migrate } from './migration'
import { schemaSql } from './schema'

let connection: Database.Database | undefined

export function openDatabase(): Database.Database {
  if (connection) return connection
  const db = new Database(databasePath())
  try {
    // With memory that it could share with others, a full disk can end the whole application.
    db.pragma('locking_mode = EXCLUSIVE')
    assertNothingLost(db)
    db.pragma('journal_mode = WAL')
    // What was confirmed outlives a power cut.
    db.pragma('synchronous = FULL')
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

/** A new database beside studies that are there already would greet their owner as a newcomer. */
function assertNothingLost(db: Database.Database): void {
  if (db.prepare('SELECT 1 FROM sqlite_master').get()) return
  if (!existsSync(projectsRoot()) || !readdirSync(projectsRoot()).some(isUuid)) return
  throw new Database.SqliteError('The records of the studies are gone.', 'SQLITE_CORRUPT')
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
