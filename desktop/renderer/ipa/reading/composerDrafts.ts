import type { ExploratoryNoteKind } from '../../../shared/coding/annotations'
import { Drafts } from '../../frame/saving/Drafts'

interface Draft {
  text: string
  noteKind: ExploratoryNoteKind
}

/** What was written on words of an interview and not kept yet, by `draftKey`. Earlier versions stored the text alone. */
export const composerDrafts = new Drafts<Draft | string>('passages')

export function draftText(key: string): string {
  const draft = composerDrafts.get(key) ?? ''
  return typeof draft === 'string' ? draft : draft.text
}

export function draftNoteKind(key: string): ExploratoryNoteKind | undefined {
  const draft = composerDrafts.get(key)
  return typeof draft === 'object' ? draft.noteKind : undefined
}
