import type { ReactNode } from 'react'
import text from './text.module.css'

/** Says what is on its way, once that takes long enough to be noticed. */
export const Waiting = ({ children }: { children: ReactNode }) => (
  <p role="status" className={text.waiting}>
    {children}
  </p>
)
