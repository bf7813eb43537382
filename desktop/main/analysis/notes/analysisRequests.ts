/*
 * Answers the requests about a study's notes by passing each to the function that does the work
 * and wrapping its result. Nothing is caught here, so an error reaches whoever called the handler.
 */
import type { analysis } from '../../../bridge/catalogue/analysis'
import { type Handlers, OK } from '../../requests/handlers'
import { ensureAnalysis } from '../../store/analysisFolder'
import { addExtractToNote } from './addExtractToNote'
import { exportVault } from './exportVault'
import { createNote, deleteNote, readNote, renameNote, writeNote } from './notes'
import { notesIndex } from './notesIndex'

export const analysisRequests: Handlers<typeof analysis> = {
  ensure(_request, projectId) {
    ensureAnalysis(projectId)
    return notesIndex(projectId)
  },
  index: (_request, projectId) => notesIndex(projectId),
  read: (_request, projectId, relPath) => ({ content: readNote(projectId, relPath) }),
  write(_request, projectId, relPath, content) {
    writeNote(projectId, relPath, content)
    return OK
  },
  // The reply has the path because it can't be told from the title: a taken name gets a number.
  create: (_request, projectId, folder, title) => ({
    rel_path: createNote(projectId, folder, title),
  }),
  remove(_request, projectId, relPath) {
    deleteNote(projectId, relPath)
    return OK
  },
  // A missing title becomes empty text, which `renameNote` refuses, and not a note called
  // "undefined".
  rename: (_request, projectId, relPath, title) => ({
    rel_path: renameNote(projectId, relPath, String(title ?? '')),
  }),
  addExtract: (_request, projectId, extract) => ({
    rel_path: addExtractToNote(projectId, extract),
  }),
  async exportVault({ desktop }, projectId, options) {
    const title = 'Choose where to create the Obsidian vault folder'
    const folder = await desktop.chooseFolder({ title })
    // Null means that no folder was chosen, and nothing is written.
    return folder ? { output_path: await exportVault(projectId, folder, options) } : null
  },
}
