import type { StudioDesk } from '../StudioDesk'
import type { TurnField } from '../StudioState'
import styles from './AddButton.module.css'

interface AddButtonProps {
  desk: StudioDesk
  cell: TurnField
  title: string
  label: string
  /** Below what the cell holds already. */
  isLow?: boolean
}

/** Opens an empty cell to be written in. */
export const AddButton = ({ desk, cell, title, label, isLow }: AddButtonProps) => (
  <button
    type="button"
    title={title}
    aria-label={label}
    className={styles.add}
    data-low={isLow || undefined}
    onClick={() => desk.set({ turnId: cell.turnId, activeCell: cell })}
  >
    <span>+</span>
  </button>
)
