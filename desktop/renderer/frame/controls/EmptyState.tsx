import type { ReactNode } from 'react'
import styles from './EmptyState.module.css'

interface EmptyStateProps {
  picture?: ReactNode
  /** Left out under a heading that says it already. */
  title?: string
  /** The one thing to do about it. */
  action?: ReactNode
  /** One sentence on what belongs here. */
  children: ReactNode
}

/** What a page or a section says while there is nothing in it. */
export const EmptyState = ({ picture, title, action, children }: EmptyStateProps) => (
  <div className={styles.empty}>
    {picture}
    {title && <h2>{title}</h2>}
    <p>{children}</p>
    {action}
  </div>
)
