import { type ComponentProps, useId } from 'react'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import styles from './GrowingField.module.css'

interface GrowingFieldProps
  extends Omit<ComponentProps<'textarea'>, 'onChange' | 'value' | 'children'> {
  label: string
  /** What it stands under says the same already. */
  hidesLabel?: boolean
  value: string
  change: (text: string, field: HTMLTextAreaElement) => void
}

/** As high as what is written in it, from one line on, or from its rows. */
export function GrowingField(props: GrowingFieldProps) {
  const { label, hidesLabel, value, change, className = fields.field, ...field } = props
  const { rows = 1 } = field
  const id = useId()
  return (
    <div className={fields.group}>
      <label htmlFor={id} className={hidesLabel ? text.forSpeech : fields.label}>
        {label}
      </label>
      <textarea
        {...field}
        id={id}
        rows={rows}
        style={rows > 1 ? { minHeight: `calc(${rows}lh + 1rem)` } : undefined}
        className={`${styles.field} ${className}`}
        value={value}
        onChange={({ target }) => change(target.value, target)}
      />
    </div>
  )
}
