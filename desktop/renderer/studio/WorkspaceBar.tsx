import type { ReactNode } from 'react'
import styles from './WorkspaceBar.module.css'

interface WorkspaceQuestionProps {
  /** The research question, when there is one. */
  text?: string
  sub?: string
}

/** Keeps the question in sight, in one line of a studio's bar. */
export const WorkspaceQuestion = ({ text, sub }: WorkspaceQuestionProps) => (
  <div className={styles.question}>
    <p title={text || undefined}>{text}</p>
    {sub && <small title={sub}>{sub}</small>}
  </div>
)

/** What stands at the end of a studio's bar. */
export const WorkspaceBarEnd = ({ children }: { children: ReactNode }) => (
  <div className={styles.end}>{children}</div>
)
