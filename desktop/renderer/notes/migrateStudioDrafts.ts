import { api } from '../frame/api'
import { keys, read, safeRemove } from '../frame/pageStorage'

/** Earlier versions kept what was typed beside an interview under this, the project's id, a dash and the interview's id. */
const DRAFT_PREFIX = 'kw-ideas-'
const UUID_LENGTH = 36

/** Moves one such draft into the interview's notes. One that can't be moved stays for the next time. */
export async function migrateStudioDraft(projectId: string, transcriptId: string): Promise<void> {
  const key = `${DRAFT_PREFIX}${projectId}-${transcriptId}`
  const text = read(key)
  if (!text) return
  try {
    await api.studioNotes.migrate(projectId, transcriptId, text)
    safeRemove(key)
  } catch {}
}

/** Answers how many drafts there were. */
export async function migrateAllStudioDrafts(): Promise<number> {
  let count = 0
  for (const key of keys().filter((name) => name.startsWith(DRAFT_PREFIX))) {
    const ids = key.slice(DRAFT_PREFIX.length)
    const [projectId, transcriptId] = [ids.slice(0, UUID_LENGTH), ids.slice(UUID_LENGTH + 1)]
    if (!transcriptId) {
      safeRemove(key)
      continue
    }
    await migrateStudioDraft(projectId, transcriptId)
    count += 1
  }
  return count
}
