import { type ReactNode, useId } from 'react'
import styles from './Section.module.css'
import text from './text.module.css'

interface SectionProps {
  title: string
  /** How much there is, in a few words. */
  count?: ReactNode
  /** Links and buttons for the whole of it, at the end of the line. */
  actions?: ReactNode
  /** One sentence on what it is for. */
  hint?: ReactNode
  children: ReactNode
}

/** A part of a page under its heading. */
export function Section({ title, count, actions, hint, children }: SectionProps) {
  const id = useId()
  return (
    <section aria-labelledby={id} className={styles.section}>
      <header className={styles.head}>
        <div className={styles.line}>
          <h2 id={id}>{title}</h2>
          {count && <span className={text.quiet}>{count}</span>}
          {actions && <div className={styles.actions}>{actions}</div>}
        </div>
        {hint && <p className={styles.hint}>{hint}</p>}
      </header>
      {children}
    </section>
  )
}
