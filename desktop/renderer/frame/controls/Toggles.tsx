/*
 * Draws one button for each key of `names`, in the order of `Object.keys`, and shows the one equal
 * to `value` as pressed. The parent keeps the choice, and a press on the chosen one calls
 * `onChoose` again.
 */
import choices from './ChoiceRow.module.css'

interface TogglesProps<Key extends string> {
  label: string
  names: Readonly<Record<Key, string>>
  /** What more the pointer is told. */
  hints?: Readonly<Record<Key, string>>
  value: Key
  onChoose: (key: Key) => void
}

/** One of a few, the chosen one pressed. */
export const Toggles = <Key extends string>({
  label,
  names,
  hints,
  value,
  onChoose,
}: TogglesProps<Key>) => (
  <fieldset aria-label={label} className={choices.options}>
    {(Object.keys(names) as Key[]).map((key) => (
      <button
        key={key}
        type="button"
        title={hints?.[key]}
        data-bold={names[key]}
        aria-pressed={key === value}
        onClick={() => onChoose(key)}
      >
        {names[key]}
      </button>
    ))}
  </fieldset>
)
