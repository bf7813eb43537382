import { useEffect, useRef } from 'react'
import type { FamiliarisationNote } from '../../shared/studio/methodWorkspace'
import buttons from '../frame/controls/buttons.module.css'
import { Field } from '../studio/Field'
import styles from './PassageNote.module.css'
import { type JournalChange, writeNote } from './useJournals'

interface PassageNoteProps {
  note: FamiliarisationNote
  placeholder: string
  /** Takes the focus, to be written. */
  isNew?: boolean
  /** Stands beside its label while nothing is written. */
  unwritten?: string
  change: (change: JournalChange) => void
  onRemove: () => void
  /** Leads back to the words that the note is about. */
  openAnchor: (note: FamiliarisationNote) => void
}

/** A note in a journal, with the words that it is about. */
export function PassageNote(props: PassageNoteProps) {
  const { note, placeholder, isNew, unwritten, change, onRemove, openAnchor } = props
  const { id, text, quote, segmentId } = note
  const field = useRef<HTMLTextAreaElement>(null)
  useEffect(() => {
    if (isNew) field.current?.focus()
  }, [isNew])
  return (
    <article data-reading-note={id} className={styles.note}>
      {quote && <blockquote>“{quote}”</blockquote>}
      {quote && segmentId && (
        <button type="button" className={buttons.quiet} onClick={() => openAnchor(note)}>
          Return to passage
        </button>
      )}
      <div className={styles.words}>
        {unwritten && !text.trim() && <p>{unwritten}</p>}
        <Field
          ref={field}
          label="Passage note"
          rows={2}
          placeholder={placeholder}
          value={text}
          change={(words) => change(writeNote(id, words))}
        />
      </div>
      <button type="button" className={buttons.quiet} onClick={onRemove}>
        Remove note
      </button>
    </article>
  )
}
