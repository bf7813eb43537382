import type { AnnotationKind } from '../../shared/coding/annotations'

interface Note {
  kind: AnnotationKind
  text: string
}

/** A note on a turn that changed its kind, or was removed: then there is no `after`. */
export interface NoteChange {
  transcriptId: string
  /** The turn, which may have moved from its line since. */
  segmentId?: string
  line: number
  before: Note
  after: Note | null
  /** Milliseconds. */
  at: number
}

let last: { projectId: string; change: NoteChange } | undefined

/** Called when an extract's note changes, since the interview's own line follows in a save of its own. */
export function setLastNoteChange(projectId: string, change: NoteChange): void {
  last = { projectId, change }
}

export const lastNoteChange = (projectId: string): NoteChange | undefined =>
  last?.projectId === projectId ? last.change : undefined

export function clearLastNoteChange(): void {
  last = undefined
}
