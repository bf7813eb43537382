import type { ReactNode } from 'react'
import styles from './InSight.module.css'

/** What is said above a long list. Something new needs a new key to come into sight. */
export const InSight = ({ children }: { children: ReactNode }) => (
  <div className={styles.inSight}>{children}</div>
)
