import { type CSSProperties, useId } from 'react'
import { pressChoiceKey } from '../menus/pressMenuKey'
import styles from './ChoiceRow.module.css'

interface ChoiceRowProps<Key extends string> {
  label: string
  keys: readonly Key[]
  value: Key
  name: (key: Key) => string
  /** How an option is drawn, such as a typeface in itself. */
  style?: (key: Key) => CSSProperties
  onChoose: (key: Key) => void
  disabled?: boolean
  /** By which a screen finds the row, to give the focus to what is chosen in it. */
  choice?: string
}

/** One choice of a few, side by side. */
export function ChoiceRow<Key extends string>(props: ChoiceRowProps<Key>) {
  const { label, keys, value, name, style, onChoose, disabled = false, choice } = props
  const id = useId()

  return (
    <div className={styles.row} data-choice={choice}>
      <span id={id}>{label}</span>
      <div
        role="radiogroup"
        aria-labelledby={id}
        aria-disabled={disabled || undefined}
        className={styles.options}
        onKeyDown={pressChoiceKey}
      >
        {keys.map((key) => (
          // biome-ignore lint/a11y/useSemanticElements: the keys choose, and each option is drawn in its own way.
          <button
            key={key}
            type="button"
            role="radio"
            aria-checked={key === value}
            tabIndex={key === value ? 0 : -1}
            disabled={disabled}
            data-bold={name(key)}
            style={style?.(key)}
            onClick={() => onChoose(key)}
          >
            {name(key)}
          </button>
        ))}
      </div>
    </div>
  )
}
