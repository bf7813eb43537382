import text from '../controls/text.module.css'
import styles from './MenuRows.module.css'

export interface MenuRow {
  id: string
  label: string
  /** A second, smaller line. */
  detail?: string
  /** What more the pointer is told. */
  hint?: string
  /** Of the thing, before its name. */
  color?: string
  disabled?: boolean
  destructive?: boolean
  /** It can be chosen, but something else comes first. */
  faint?: boolean
  /** The rows that it leads to. */
  children?: readonly MenuRow[]
}

interface MenuRowsProps<Row> {
  rows: readonly Row[]
  role?: 'menuitem'
  choose: (row: Row) => void
}

/** What can be chosen in a menu, one below the other. */
export const MenuRows = <Row extends MenuRow>({ rows, role, choose }: MenuRowsProps<Row>) =>
  rows.map((row) => (
    <button
      key={row.id}
      type="button"
      role={role}
      title={row.hint}
      disabled={row.disabled}
      aria-haspopup={row.children && 'menu'}
      className={styles[(row.destructive && 'danger') || (row.faint && 'faint') || 'row']}
      onClick={() => choose(row)}
    >
      {row.color && <span className={styles.dot} style={{ background: row.color }} />}
      <span>
        {row.label}
        {row.detail && (
          <small title={row.detail} className={text.twoLines}>
            {row.detail}
          </small>
        )}
      </span>
      {row.children && <span aria-hidden="true">›</span>}
    </button>
  ))
