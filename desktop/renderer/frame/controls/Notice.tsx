import type { ReactNode } from 'react'
import styles from './Notice.module.css'

interface NoticeProps {
  /** What went wrong is announced at once, anything else in its turn. */
  tone: 'danger' | 'ok' | 'warn'
  children: ReactNode
}

/** A sentence about what has just happened, beside the thing it happened to. */
export const Notice = ({ tone, children }: NoticeProps) => (
  <div role={tone === 'danger' ? 'alert' : 'status'} className={styles[tone]}>
    {children}
  </div>
)
