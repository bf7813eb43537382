import { MARK_ITEMS, type MarkId } from '../../shared/coding/passageMarks'
import styles from './entries.module.css'

interface MarksListProps {
  role?: 'menuitem'
  onMark: (mark: MarkId) => void
  onBack: () => void
}

/** The marks of a passage, in place of the list that led to them. */
export const MarksList = ({ role, onMark, onBack }: MarksListProps) => (
  <>
    <button type="button" role={role} className={styles.minor} onClick={onBack}>
      ‹ Back
    </button>
    {MARK_ITEMS.map(({ id, label, hint }) => (
      <button
        key={id}
        type="button"
        role={role}
        className={id === 'risk' ? styles.danger : styles.entry}
        onClick={() => onMark(id)}
      >
        {label}
        <small>{hint}</small>
      </button>
    ))}
  </>
)
