import type { ReactNode } from 'react'
import styles from './usePassages.module.css'

interface GonePassageProps {
  text?: string
  /** The way to let go of it. */
  children?: ReactNode
}

/** Stands where a quotation was that can't be shown any more. */
export const GonePassage = ({
  text = 'A source quotation is unavailable.',
  children,
}: GonePassageProps) => (
  <p role="alert" className={styles.gone}>
    {text} {children}
  </p>
)
