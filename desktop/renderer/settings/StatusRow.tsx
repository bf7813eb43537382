import type { ReactNode } from 'react'
import styles from './StatusRow.module.css'

interface StatusRowProps {
  label: string
  explanation: string
  /** The id of the control beside it, when it is one's name. */
  controlId?: string
  children: ReactNode
}

/** One line of a settings card: what it is about on the left, how it stands on the right. */
export const StatusRow = ({ label, explanation, controlId, children }: StatusRowProps) => (
  <div className={styles.row}>
    <div className={styles.words}>
      <h2>{controlId ? <label htmlFor={controlId}>{label}</label> : label}</h2>
      <p>{explanation}</p>
    </div>
    {children}
  </div>
)

export const ReadyBadge = ({ ok, label }: { ok: boolean; label: string }) => (
  <span className={ok ? styles.ready : styles.unavailable}>{label}</span>
)
