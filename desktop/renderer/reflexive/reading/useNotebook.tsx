/*
 * Connects the stored journals with the two places that show them: the notes on the interview's
 * words and the notebook beside them. Both edit through `useJournals`, so a change in one is seen
 * in the other.
 */
import type { ReflexiveHost } from '../../coding/reader/ReaderHost'
import { removeNote, useJournals, writeNote } from '../../coding/useJournals'
import { useDraft } from '../../studio/useWorkspace'
import type { StageHost } from '../StageHost'
import { REMOVING, RtaNotebook } from './RtaNotebook'

const ADDING = { label: 'Add reading note', isStep: true }
const NONE: readonly never[] = []

/** What is thought while reading, as the reader shows it on the interview's words and beside them. */
export function useNotebook({ road, reading: { caseId, notebook, setJump } }: StageHost) {
  const { newNoteId, changeOwn, observe, ...journals } = useJournals(road, caseId, notebook, ADDING)
  // The interview's own journal whatever scope is chosen, since its notes stay on the words while
  // the notebook shows the whole study.
  const own = useDraft(road.controller, ({ familiarisation }) => familiarisation?.[caseId])
  const notes: Pick<ReflexiveHost, 'notes' | 'newNoteId' | 'noteChange' | 'onNoteOpen'> = {
    notes: own?.observations ?? NONE,
    newNoteId,
    // Undefined removes the note; an empty text keeps it, without words.
    noteChange: (noteId, text) =>
      text === undefined
        ? changeOwn(removeNote(noteId), REMOVING)
        : changeOwn(writeNote(noteId, text)),
    // An opened note belongs to this interview, so the notebook turns to the scope that lists it.
    onNoteOpen: () => journals.setScope('source'),
  }
  return {
    notes,
    observe,
    journal: (
      <RtaNotebook
        {...journals}
        openAnchor={(segmentId, noteId) => setJump({ transcriptId: caseId, segmentId, noteId })}
      />
    ),
  }
}
