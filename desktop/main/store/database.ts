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

export function closeDatabase(): void {
  connection?.close()
  connection = undefined
}
