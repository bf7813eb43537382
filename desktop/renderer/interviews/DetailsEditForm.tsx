import { type SubmitEvent, useLayoutEffect, useRef, useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { selectAll } from '../frame/selectAll'
import styles from './DetailsEditForm.module.css'

interface DetailsEditFormProps {
  details: string
  onSave: (details: string) => void
  close: () => void
}

/** One line about the person behind an interview. */
export function DetailsEditForm({ details, onSave, close }: DetailsEditFormProps) {
  const [text, setText] = useState(details)
  const field = useRef<HTMLInputElement>(null)
  useLayoutEffect(() => {
    field.current?.focus()
    selectAll(field.current)
  }, [])

  function save(event: SubmitEvent) {
    event.preventDefault()
    onSave(text.trim())
    close()
  }

  return (
    <form className={styles.form} onSubmit={save}>
      <input
        ref={field}
        className={fields.field}
        aria-label="Participant details"
        placeholder="e.g. 34 · Repair technician · Liverpool"
        autoComplete="off"
        value={text}
        onChange={(event) => setText(event.target.value)}
      />
      <div className={styles.buttons}>
        <button type="button" className={buttons.quiet} onClick={close}>
          Cancel
        </button>
        <button type="submit" className={buttons.button}>
          Save
        </button>
      </div>
    </form>
  )
}
