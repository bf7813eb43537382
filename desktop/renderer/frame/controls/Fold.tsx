import type { ComponentProps, ReactNode } from 'react'
import styles from './Fold.module.css'
import { Icon } from './Icon'

interface FoldProps extends Omit<ComponentProps<'details'>, 'title'> {
  /** The words, or a heading, that open and close it. */
  title: ReactNode
}

/** What isn't always needed, behind its title. */
export const Fold = ({ title, children, className = '', ...details }: FoldProps) => (
  <details {...details} className={`${styles.fold} ${className}`}>
    <summary>
      {title}
      <Icon name="chevronDown" />
    </summary>
    {children}
  </details>
)
