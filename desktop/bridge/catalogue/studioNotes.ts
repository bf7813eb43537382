import type { StudioNote } from '../../shared/notes/notes'
import type { DiaryEntry, NewDiaryEntry } from '../../shared/records/diary'
import { operation } from '../operation'
import { newDiaryEntry } from './diary'

/**
 * Reflections still being written, by interview id or "reflection:" and the place of work. For a study that is
 * no more, `get` and `migrate` answer that there is none.
 */
export const studioNotes = {
  get: operation<[projectId: string, transcriptId: string], StudioNote>('text', 'text'),
  set: operation<[projectId: string, transcriptId: string, text: unknown], StudioNote>(
    'project',
    'text',
    'any',
  ),
  keep: operation<[projectId: string, transcriptId: string, input: NewDiaryEntry], DiaryEntry>(
    'project',
    'text',
    newDiaryEntry,
  ),
  migrate: operation<[projectId: string, transcriptId: string, text: unknown], { stored: boolean }>(
    'text',
    'text',
    'any',
  ),
}
