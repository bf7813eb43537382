import { randomUUID } from 'node:crypto'
import { isRecord, parseOrNull } from './jsonFiles'
import { deleteSetting, getAllSettings, setSetting } from './settings'

/** What an interview was called until it was renamed. */
interface EarlierTitle {
  id: string
  title: string
}

/** Begins the setting that stands while a study gets new titles, and stays when the application ends. */
const UNFINISHED = 'titles_in_steps:'

const noteOf = (projectId: string): string | null =>
  getAllSettings()[`${UNFINISHED}${projectId}`] ?? null

/**
 * Notes that a study gets new titles, until its undo steps have them too. Answers the note, which the next title
 * replaces.
 */
export function beginTitles(projectId: string, renamed?: EarlierTitle): string {
  const earlier = [...earlierTitles(projectId), ...(renamed ? [renamed] : [])]
  const note = JSON.stringify({ round: randomUUID(), earlier })
  setSetting(`${UNFINISHED}${projectId}`, note)
  return note
}

/** Those that undo steps may still have. */
export function earlierTitles(projectId: string): EarlierTitle[] {
  const note = parseOrNull(noteOf(projectId))
  return isRecord(note) ? (note.earlier as EarlierTitle[]) : []
}

/** At start-up: whether the end of the last session cut that short. */
export const areTitlesUnfinished = (projectId: string): boolean => noteOf(projectId) !== null

/** Whether no other title has begun a round of its own since. */
export const isLatestRound = (projectId: string, note: string): boolean =>
  noteOf(projectId) === note

export const endTitles = (projectId: string): void => deleteSetting(`${UNFINISHED}${projectId}`)
