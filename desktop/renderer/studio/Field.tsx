import { useId } from 'react'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import styles from './Field.module.css'

interface FieldProps {
  label: string
  value: string
  change: (text: string) => void
  /** Three at the most: a form of many fields stays in view, and any of them can be drawn larger. */
  rows?: number
  placeholder?: string
  /** What it stands under says the same already. */
  hidesLabel?: boolean
  /** For long writing. */
  prose?: boolean
}

/** A text under its label, as the forms of every studio have it. */
export function Field({
  label,
  value,
  change,
  rows = 3,
  placeholder = '',
  hidesLabel,
  prose,
}: FieldProps) {
  const id = useId()
  return (
    <div className={fields.group}>
      <label htmlFor={id} className={hidesLabel ? text.forSpeech : fields.label}>
        {label}
      </label>
      <textarea
        id={id}
        className={`${fields.field} ${prose ? styles.prose : ''}`}
        rows={Math.min(rows, 3)}
        placeholder={placeholder}
        value={value}
        onChange={(event) => change(event.target.value)}
      />
    </div>
  )
}
