import { useLayoutEffect, useRef } from 'react'
import type { ReflexiveHost } from '../ReaderHost'
import type { ReaderPane } from '../ReaderPane'
import { writeInNotebook } from '../readingNotes'

/** A note that was just added is written next: beside its words if there is room, or else in the notebook. */
export function useNewNote(pane: ReaderPane, { newNoteId }: ReflexiveHost): void {
  const known = useRef(newNoteId)
  useLayoutEffect(() => {
    if (!newNoteId || newNoteId === known.current) return
    known.current = newNoteId
    if (pane.isWide) pane.set({ writtenNote: newNoteId })
    else writeInNotebook(newNoteId)
  }, [pane, newNoteId])
}
