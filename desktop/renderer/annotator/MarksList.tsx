import { MARK_ITEMS, type MarkId } from '../../shared/coding/passageMarks'
import { MenuRows } from '../frame/menus/MenuRows'
import rows from '../frame/menus/MenuRows.module.css'

interface MarksListProps {
  role?: 'menuitem'
  onMark: (mark: MarkId) => void
  onBack: () => void
}

const ROWS = MARK_ITEMS.map(({ id, label, hint }) => ({
  id,
  label,
  detail: hint,
  destructive: id === 'risk',
}))

/** The marks of a passage, in place of the list that led to them. */
export const MarksList = ({ role, onMark, onBack }: MarksListProps) => (
  <>
    <button type="button" role={role} className={rows.minor} onClick={onBack}>
      ‹ Back
    </button>
    <MenuRows role={role} rows={ROWS} choose={({ id }) => onMark(id)} />
  </>
)
