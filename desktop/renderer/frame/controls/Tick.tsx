import { firstClick } from '../firstClick'
import styles from './Tick.module.css'

interface TickProps {
  /** What it says is done. */
  label: string
  checked: boolean
  onClick: () => void
}

/** The circle before something to do, which gives way to a tick as it is drawn. */
export const Tick = ({ label, checked, onClick }: TickProps) => (
  // biome-ignore lint/a11y/useSemanticElements: a field could not be drawn.
  <button
    type="button"
    role="checkbox"
    aria-checked={checked}
    aria-label={label}
    className={styles.tick}
    onClick={firstClick(onClick)}
  >
    <svg viewBox="0 0 18 18" width="18" height="18" aria-hidden="true" focusable="false">
      <path
        className={styles.ring}
        d="M1 9c0-4.6 3.3-8 8-8 4.3 0 8 3.6 8 8 0 4.7-3.5 8-8 8-4.4 0-8-3.4-8-8z"
      />
      <path className={styles.mark} d="M1 9l6 5 8-10" />
    </svg>
  </button>
)
