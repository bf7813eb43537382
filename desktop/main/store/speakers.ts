import { randomUUID } from 'node:crypto'
import type { SpokenWords } from '../../shared/speakers/spokenWords'
import { getDb } from './database'

/** In the order in which they first speak; words are null where an earlier version didn't count them. */
export const listSpokenWords = (
  transcriptId: string,
): (Pick<SpokenWords, 'speaker'> & { words: number | null })[] =>
  getDb()
    .prepare('SELECT label AS speaker, words FROM speakers WHERE transcript_id = ? ORDER BY rowid')
    .all(transcriptId) as ReturnType<typeof listSpokenWords>

export const listSpeakers = (transcriptId: string): string[] =>
  listSpokenWords(transcriptId).map(({ speaker }) => speaker)

/**
 * Counted anew from the turns at every save, so nothing else can be kept here: what is known of a participant belongs
 * to their interview, in `transcripts`. The labels must be distinct; otherwise the old ones stay.
 */
export function replaceSpeakers(transcriptId: string, speakers: readonly SpokenWords[]): void {
  const db = getDb()
  const insert = db.prepare(
    'INSERT INTO speakers (id, transcript_id, label, words) VALUES (?, ?, ?, ?)',
  )
  db.transaction(() => {
    db.prepare('DELETE FROM speakers WHERE transcript_id = ?').run(transcriptId)
    for (const { speaker, words } of speakers) {
      insert.run(randomUUID(), transcriptId, speaker, words)
    }
  })()
}
