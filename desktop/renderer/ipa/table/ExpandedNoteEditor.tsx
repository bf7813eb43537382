import type { ReactNode } from 'react'
import type { ExploratoryNoteKind } from '../../../shared/coding/annotations'

interface ExpandedNoteEditorProps {
  label: string
  kind: ExploratoryNoteKind
  /** What was said in the turn. */
  source: string
  value: string
  status: ReactNode
  onChange: (text: string) => void
  onClose: () => void
}

/** A turn's notes of one kind, to be written at length beside its words. */
export function ExpandedNoteEditor(_props: ExpandedNoteEditorProps) {
  return null
}
