import { type Ref, useId } from 'react'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import styles from './Field.module.css'

interface FieldProps {
  label: string
  value: string
  change: (text: string) => void
  /**
   * Three at the most: a form of many fields stays in view, and any of them can be drawn larger. A single one is for
   * names, which have no breaks.
   */
  rows?: number
  placeholder?: string
  /** What it stands under says the same already. */
  hidesLabel?: boolean
  /** For long writing. */
  prose?: boolean
  /** What one comes here to write: as high as its words, and at least as its rows, however many they are. */
  grows?: boolean
  onFocus?: () => void
  onBlur?: () => void
  /** Of a field that has more than one line. */
  ref?: Ref<HTMLTextAreaElement>
}

/** A text under its label, as the forms of every studio have it. */
export function Field(props: FieldProps) {
  const { label, value, change, rows = 3, placeholder = '', hidesLabel, ref } = props
  const { prose, grows, onFocus, onBlur } = props
  const id = useId()
  const common = {
    id,
    placeholder,
    value,
    onFocus,
    onBlur,
    className: `${fields.field} ${prose ? styles.prose : ''} ${grows ? styles.grows : ''}`,
    onChange: ({ target }: { target: { value: string } }) => change(target.value),
  }
  return (
    <div className={fields.group}>
      <label htmlFor={id} className={hidesLabel ? text.forSpeech : fields.label}>
        {label}
      </label>
      {rows === 1 ? (
        <input {...common} autoComplete="off" />
      ) : (
        <textarea
          {...common}
          ref={ref}
          rows={Math.min(rows, 3)}
          style={grows ? { minHeight: `calc(${rows}lh + 1rem)` } : undefined}
        />
      )}
    </div>
  )
}
