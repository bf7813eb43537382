import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { useLastWrite } from '../frame/saving/useLastWrite'
import { selectAll } from '../frame/selectAll'
import styles from './DetailsEditForm.module.css'

interface DetailsEditFormProps {
  details: string
  onSave: (details: string) => void
  close: () => void
}

/** One line about the person behind an interview. It is saved however it is left, unless that is by Escape or Cancel. */
export function DetailsEditForm({ details, onSave, close }: DetailsEditFormProps) {
  const [text, setText] = useState(details)
  const field = useRef<HTMLInputElement>(null)
  const isGivenUp = useRef(false)
  useLayoutEffect(() => {
    field.current?.focus()
    selectAll(field.current)
  }, [])

  // A press beside the panel closes it before the field could tell that it was left.
  const save = () => {
    const typed = text.trim()
    if (!isGivenUp.current && typed !== details) onSave(typed)
  }
  const leave = useEffectEvent(save)
  useEffect(() => () => leave(), [])
  useLastWrite(save)

  const giveUp = () => {
    isGivenUp.current = true
  }

  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        close()
      }}
      onKeyDown={({ key }) => key === 'Escape' && giveUp()}
    >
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
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => {
            giveUp()
            close()
          }}
        >
          Cancel
        </button>
        <button type="submit" className={buttons.button}>
          Save
        </button>
      </div>
    </form>
  )
}
