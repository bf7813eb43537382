import buttons from '../frame/controls/buttons.module.css'
import styles from './PickedBar.module.css'

interface PickedBarProps {
  picked: readonly string[]
  /** Name of what they can be added to. */
  target: string | undefined
  onAdd: (ids: readonly string[]) => void
  onClear: () => void
}

/** What can be done with all that is ticked in a list, as long as anything is. */
export const PickedBar = ({ picked, target, onAdd, onClear }: PickedBarProps) =>
  picked.length > 0 && (
    <div className={styles.bar}>
      <span>{picked.length} selected</span>
      {target !== undefined && (
        <button type="button" className={buttons.button} onClick={() => onAdd(picked)}>
          <span className={styles.clipped}>Add to {target}</span>
        </button>
      )}
      <button type="button" className={buttons.quiet} onClick={onClear}>
        Clear
      </button>
    </div>
  )
