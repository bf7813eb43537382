import type { ComponentProps, ReactNode } from 'react'
import styles from './ListRow.module.css'

interface ListRowProps extends ComponentProps<'li'> {
  /** 34 pixels wide: a person, a button that plays, or an icon. */
  picture: ReactNode
  /** Its name; a long one ends after two lines. Something else while it is being renamed. */
  name: ReactNode
  /** What stands beside the name, such as a mark or a pencil. */
  beside?: ReactNode
  /** What there is to know of it, in one line. */
  facts?: ReactNode
  /** How it stands, in a column of its own. */
  status?: ReactNode
  menu?: ReactNode
  /** The way on. A link or button of the class `opens` is pressed wherever the row is clicked. */
  children?: ReactNode
}

/** One row of any list of people, recordings, notes or studies. */
export function ListRow(props: ListRowProps) {
  const { picture, name, beside, facts, status, menu, children, className = '', ...item } = props
  return (
    <li {...item} className={`${styles.row} ${className}`}>
      <div className={styles.picture}>{picture}</div>
      <div className={styles.words}>
        <div className={styles.name}>
          {typeof name === 'string' ? <strong>{name}</strong> : name}
          {beside}
        </div>
        {facts && <div className={styles.facts}>{facts}</div>}
      </div>
      {status && <div className={styles.status}>{status}</div>}
      {children && <div className={styles.way}>{children}</div>}
      {menu && (
        <span data-kw-row-menu="" className={styles.menu}>
          {menu}
        </span>
      )}
    </li>
  )
}
