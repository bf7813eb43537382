import { randomUUID } from 'node:crypto'
import { getDb } from './database'

/** In the order in which they first speak. */
export const listSpeakers = (transcriptId: string): string[] =>
  getDb()
    .prepare('SELECT label FROM speakers WHERE transcript_id = ? ORDER BY rowid')
    .pluck()
    .all(transcriptId) as string[]

/** The labels must be distinct; otherwise the old ones stay. */
export function replaceSpeakers(transcriptId: string, labels: readonly string[]): void {
  const db = getDb()
  const insert = db.prepare('INSERT INTO speakers (id, transcript_id, label) VALUES (?, ?, ?)')
  db.transaction(() => {
    db.prepare('DELETE FROM speakers WHERE transcript_id = ?').run(transcriptId)
    for (const label of labels) insert.run(randomUUID(), transcriptId, label)
  })()
}
