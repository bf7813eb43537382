import type { ReactNode } from 'react'
import styles from './Details.module.css'

// What the panel beside a page is made of.

export const Detail = ({ title, children }: { title?: string; children: ReactNode }) => (
  <section className={styles.detail}>
    {title && <h3>{title}</h3>}
    {children}
  </section>
)

interface DetailTextProps {
  title: string
  text: string
  none?: string
  /** What can be done about it. */
  children?: ReactNode
}

/** Words that may not have been written. */
export const DetailText = ({ title, text, none, children }: DetailTextProps) =>
  (text || none) && (
    <Detail title={title}>
      <p className={text ? styles.text : styles.none}>{text || none}</p>
      {children}
    </Detail>
  )

/** Facts under each other; those that aren't known say so. */
export const DetailRows = ({ rows }: { rows: Readonly<Record<string, string | number>> }) => (
  <dl className={styles.rows}>
    {Object.entries(rows).map(([name, value]) => (
      <div key={name}>
        <dt>{name}</dt>
        <dd title={String(value)}>{value === '' ? 'Not set' : value}</dd>
      </div>
    ))}
  </dl>
)

/** Leads to something else in the library. */
export const DetailLink = ({ name, open }: { name: string; open: () => void }) => (
  <button type="button" className={styles.link} onClick={open}>
    {name}
  </button>
)
