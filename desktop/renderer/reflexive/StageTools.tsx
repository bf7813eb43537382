import type { ReactNode } from 'react'
import { createPortal } from 'react-dom'
import type { StageHost } from './StageHost'

/** What the present stage offers, at the end of the studio's bar. */
export const StageTools = ({ bar, children }: Pick<StageHost, 'bar'> & { children: ReactNode }) =>
  bar && createPortal(children, bar)
