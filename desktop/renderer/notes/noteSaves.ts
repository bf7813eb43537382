import type { NoteExtract } from '../../shared/notes/notes'
import { api } from '../frame/api'
import { createSaveQueue } from '../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../frame/saving/unsavedWork'

interface NoteSave {
  projectId: string
  path: string
  text: string
}

/** Every change to a note is saved here, also once another note or screen has taken its place. */
export const noteSaves = joinUnsavedWork(
  createSaveQueue(({ projectId, path, text }: NoteSave) =>
    api.analysis.write(projectId, path, text),
  ),
)

export const noteKey = (projectId: string, path: string): string => `${projectId}:${path}`

/** The text to go on from: one that is still to be saved is newer than the file. */
export async function loadLatestNote(projectId: string, path: string): Promise<string> {
  const unsaved = noteSaves.peek(noteKey(projectId, path))
  return unsaved?.text ?? (await api.analysis.read(projectId, path)).content
}

/**
 * Adds a passage to a note, after the words that wait for it: saved later, they would take its place. Which note of the
 * folder that is, the main process finds by its title.
 */
export async function sendToNote(projectId: string, extract: NoteExtract): Promise<void> {
  await noteSaves.flush()
  const inFolder = noteKey(projectId, `${extract.folder}/`)
  const unsaved = noteSaves.keys().filter((key) => key.startsWith(inFolder))
  const failure = unsaved.map((key) => noteSaves.getError(key)).find(Boolean)
  if (failure) throw failure
  await api.analysis.addExtract(projectId, extract)
}

/** Gives a note another name, and answers its new path. What waits for it goes first: saved later, it would bring the old file back. */
export async function renameNote(projectId: string, path: string, name: string): Promise<string> {
  const key = noteKey(projectId, path)
  if (!(await noteSaves.flush(key))) throw noteSaves.getError(key)
  return (await api.analysis.rename(projectId, path, name)).rel_path
}
