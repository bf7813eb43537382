import { useState } from 'react'
import type { FamiliarisationJournal } from '../../shared/studio/methodWorkspace'
import { writeJournal } from '../../shared/studio/writeJournal'
import { type StudioRoad, useDraft } from '../studio/useWorkspace'
import type { EditOptions, Revised } from '../studio/WorkspaceController'
import type { ReaderHost } from './reader/ReaderHost'

/** A workspace with a familiarisation journal. */
export interface Familiarised extends Revised {
  familiarisation?: Record<string, FamiliarisationJournal>
}

export type JournalScope = 'source' | 'dataset'

/** Given what a journal says, answers what becomes of it. */
export type JournalChange = (journal: FamiliarisationJournal) => FamiliarisationJournal

const EMPTY: FamiliarisationJournal = { text: '', observations: [] }

/** Under which the thoughts on all interviews are kept; each interview has its id. */
const DATASET = 'dataset'

/** Which journal lies open. The studio remembers it, from one interview and one stage to the next. */
export interface OpenJournal {
  scope: JournalScope
  setScope: (scope: JournalScope) => void
}

/** What is thought while an interview is read, of it alone or of all of them. */
export function useJournals<State extends Familiarised>(
  road: StudioRoad<State>,
  interviewId: string,
  { scope, setScope }: OpenJournal,
  /** How a new note on a passage is stored. */
  adding?: EditOptions,
) {
  const [newNoteId, setNewNoteId] = useState<string>()
  const [readId, setReadId] = useState(interviewId)
  if (readId !== interviewId) {
    setReadId(interviewId)
    // Whoever comes back to an interview has left its notes.
    setNewNoteId(undefined)
  }
  const shownKey = scope === 'source' ? interviewId : DATASET
  const shown = useDraft(road.controller, ({ familiarisation }) => familiarisation?.[shownKey])

  const write = (key: string, change: JournalChange, options?: EditOptions) =>
    road.edit(
      (draft) => ({
        ...draft,
        familiarisation: writeJournal(draft.familiarisation ?? {}, key, change),
      }),
      { label: 'Write familiarisation notes', ...options },
    )
  const observe: ReaderHost['observe'] = ({ id: segmentId, text }, start, end, typed = '') => {
    const note = { segmentId, start, end, quote: text.slice(start, end) }
    const id = crypto.randomUUID()
    const add: JournalChange = ({ observations, ...journal }) => ({
      ...journal,
      observations: [...observations, { id, text: typed, ...note }],
    })
    write(interviewId, add, adding)
    setScope('source')
    setNewNoteId(id)
  }
  return {
    /** The one in view. */
    journal: shown ?? EMPTY,
    scope,
    setScope,
    /** The note on a passage that was just added. */
    newNoteId,
    change: (change: JournalChange, options?: EditOptions) => write(shownKey, change, options),
    /** The interview's own, whichever is in view. */
    changeOwn: (change: JournalChange, options?: EditOptions) =>
      write(interviewId, change, options),
    observe,
  }
}

export const writeNote =
  (noteId: string, text: string): JournalChange =>
  ({ observations, ...journal }) => ({
    ...journal,
    observations: observations.map((each) => (each.id === noteId ? { ...each, text } : each)),
  })

export const removeNote =
  (noteId: string): JournalChange =>
  ({ observations, ...journal }) => ({
    ...journal,
    observations: observations.filter(({ id }) => id !== noteId),
  })
