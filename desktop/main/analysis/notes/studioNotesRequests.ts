/*
 * Passes the page's draft requests on to the functions that store them. Text for set and migrate
 * goes through textOf first, because those functions trim it; migrate's yes or no is wrapped as
 * "stored".
 */
import type { studioNotes } from '../../../bridge/catalogue/studioNotes'
import { textOf } from '../../../shared/plain/textOf'
import type { Handlers } from '../../requests/handlers'
import { getStudioNote, keepStudioNote, migrateStudioNote, setStudioNote } from './studioNotes'

export const studioNotesRequests: Handlers<typeof studioNotes> = {
  get: (_request, projectId, key) => getStudioNote(projectId, key),
  set: (_request, projectId, key, text) => setStudioNote(projectId, key, textOf(text)),
  keep: (_request, projectId, key, input) => keepStudioNote(projectId, key, input),
  migrate: (_request, projectId, transcriptId, text) => ({
    stored: migrateStudioNote(projectId, transcriptId, textOf(text)),
  }),
}
