import { useLayoutEffect, useRef } from 'react'
import styles from './NoteField.module.css'
import { NoteTools } from './NoteTools'

interface NoteFieldProps {
  text: string
  placeholder: string
  /** What Markdown does here, in a sentence. */
  hint: string
  /** Takes the focus, to be gone on with at its end. */
  isNew: boolean
  isClosed: boolean
  /** Out of sight it keeps its place, and what can be undone. */
  isHidden: boolean
  onEdit: (text: string) => void
}

/** Where a note is written, with the marks that Markdown knows. */
export function NoteField(props: NoteFieldProps) {
  const { text, placeholder, hint, isNew, isClosed, isHidden, onEdit } = props
  const field = useRef<HTMLTextAreaElement>(null)
  // Set here, and not by each letter that is typed: a newer text from the file leaves the caret in its place.
  useLayoutEffect(() => {
    const area = field.current
    if (!area || area.value === text) return
    const { value, selectionStart, selectionEnd, scrollTop } = area
    area.value = text
    if (!value) return
    area.setSelectionRange(selectionStart, selectionEnd)
    area.scrollTop = scrollTop
  }, [text])
  useLayoutEffect(() => {
    if (isNew && !isHidden) field.current?.focus()
  }, [isNew, isHidden])

  return (
    <div hidden={isHidden} className={styles.desk}>
      <NoteTools field={field} hint={hint} />
      <textarea
        ref={field}
        aria-label="Note"
        className={styles.field}
        spellCheck
        readOnly={isClosed}
        placeholder={placeholder}
        onChange={(event) => onEdit(event.target.value)}
      />
    </div>
  )
}
