import type { ReactNode } from 'react'
import styles from './Page.module.css'

interface PageProps {
  /** For tables and boards, which need more than a column of reading. */
  wide?: boolean
  /** For what is read: the text begins high up. */
  reading?: boolean
  children: ReactNode
}

/** The block that holds a screen, at the measure the shell gives it. */
export const Page = ({ wide, reading, children }: PageProps) => (
  <div className={wide ? styles.wide : styles.page} data-reading={reading || undefined}>
    {children}
  </div>
)
