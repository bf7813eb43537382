import type { ReactNode, Ref, RefObject } from 'react'
import styles from './FocusHeader.module.css'

export interface FocusHeaderHandle {
  /** Closes a folded header that was opened. */
  dismiss: () => void
}

interface FocusHeaderProps {
  ref?: Ref<FocusHeaderHandle>
  collapsed: boolean
  keepRevealed?: boolean
  /** What turns of the wheel over the header scroll. */
  scroller: RefObject<HTMLElement | null>
  /** What is left of it while it is folded. */
  summary: ReactNode
  /** Its controls. */
  children: ReactNode
}

/** Controls above a long text, which fold away while one reads. */
export const FocusHeader = ({ children }: FocusHeaderProps) => (
  <header data-focus-header="expanded" className={styles.header}>
    {children}
  </header>
)
