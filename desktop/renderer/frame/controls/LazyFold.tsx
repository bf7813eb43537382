import { type ReactNode, useState } from 'react'
import { Fold } from './Fold'

interface LazyFoldProps {
  title: ReactNode
  /** Draws what is in it, as long as it is open. */
  children: () => ReactNode
}

/** For what costs time to draw and is rarely opened. */
export function LazyFold({ title, children }: LazyFoldProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <Fold title={title} open={isOpen} onToggle={({ currentTarget }) => setOpen(currentTarget.open)}>
      {isOpen && children()}
    </Fold>
  )
}
