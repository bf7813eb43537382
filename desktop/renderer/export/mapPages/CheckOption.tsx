/*
 * Draws a checkbox with a label and a sentence under it that explains it. It holds no state:
 * checked comes from the caller, and change hands the new value back.
 */
import { type ReactNode, useId } from 'react'
import styles from './CheckOption.module.css'

interface CheckOptionProps {
  label: string
  checked: boolean
  change: (checked: boolean) => void
  disabled?: boolean
  /** What it means, in a sentence. */
  children: ReactNode
}

/** Something to tick, with what it means under it. */
export function CheckOption({ label, checked, change, disabled, children }: CheckOptionProps) {
  // The ids tie the input to its two texts, so they must differ between options on one screen. The
  // label is the box's name and the hint its description.
  const id = useId()
  return (
    <label className={styles.option}>
      <input
        type="checkbox"
        aria-labelledby={`${id}-label`}
        aria-describedby={`${id}-hint`}
        checked={checked}
        disabled={disabled}
        onChange={({ target }) => change(target.checked)}
      />
      <span>
        <span id={`${id}-label`} className={styles.label}>
          {label}
        </span>
        <small id={`${id}-hint`}>{children}</small>
      </span>
    </label>
  )
}
