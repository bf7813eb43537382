import { type Ref, useId } from 'react'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import styles from './Field.module.css'

interface FieldProps {
  label: string
  value: string
  change: (text: string) => void
  /** At least: a field is as high as its words. A single one is for names, which have no breaks. */
  rows?: number
  placeholder?: string
  /** What it stands under says the same already. */
  hidesLabel?: boolean
  /** For long writing. */
  prose?: boolean
  onFocus?: () => void
  onBlur?: () => void
  /** Of a field that has more than one line. */
  ref?: Ref<HTMLTextAreaElement>
}

/** A text under its label, as the forms of every studio have it. */
export function Field(props: FieldProps) {
  const { label, value, change, rows = 3, placeholder = '', hidesLabel, ref } = props
  const { prose, onFocus, onBlur } = props
  const id = useId()
  const common = {
    id,
    placeholder,
    value,
    onFocus,
    onBlur,
    onChange: ({ target }: { target: { value: string } }) => change(target.value),
  }
  return (
    <div className={fields.group}>
      <label htmlFor={id} className={hidesLabel ? text.forSpeech : fields.label}>
        {label}
      </label>
      {rows === 1 ? (
        <input {...common} autoComplete="off" className={fields.field} />
      ) : (
        <textarea
          {...common}
          ref={ref}
          className={`${fields.field} ${prose ? styles.prose : styles.lines}`}
          style={prose ? undefined : { minHeight: `calc(${rows}lh + 1rem)` }}
        />
      )}
    </div>
  )
}
