import type { ReactNode } from 'react'
import text from './text.module.css'

interface WaitingProps {
  /** It was noticed before this could be said. */
  isLate?: boolean
  children: ReactNode
}

/** Says what is on its way, once that takes long enough to be noticed. */
export const Waiting = ({ isLate = false, children }: WaitingProps) => (
  <p role="status" className={isLate ? text.quiet : text.waiting}>
    {children}
  </p>
)
