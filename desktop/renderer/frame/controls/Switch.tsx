/*
 * A button in the role of a switch that keeps no state of its own: a click hands the opposite of
 * `checked` to `change`, and nothing looks different until the parent renders it with the new
 * value.
 */
import { type ReactNode, useId } from 'react'
import styles from './Switch.module.css'
import track from './track.module.css'

interface SwitchProps {
  label: string
  /** What it does, or how things stand while it is so. */
  hint?: ReactNode
  title?: string
  checked: boolean
  change: (checked: boolean) => void
  disabled?: boolean
}

/** On or off, at once. */
export function Switch({ label, hint, title, checked, change, disabled }: SwitchProps) {
  // Keeps the ids apart when several switches stand on a page: the label alone is then the name,
  // and the hint its description.
  const id = useId()
  return (
    <button
      type="button"
      role="switch"
      aria-checked={checked}
      aria-labelledby={`${id}-label`}
      aria-describedby={hint ? `${id}-hint` : undefined}
      title={title}
      disabled={disabled}
      className={styles.switch}
      onClick={() => change(!checked)}
    >
      <span>
        <span id={`${id}-label`} className={styles.label}>
          {label}
        </span>
        {hint && <small id={`${id}-hint`}>{hint}</small>}
      </span>
      <span aria-hidden="true" className={track.track} />
    </button>
  )
}
