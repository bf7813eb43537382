import type { KeyboardEvent } from 'react'

/** Option with an arrow moves what has the focus, and never the page. */
export function pressOnGrip(event: KeyboardEvent, move: (step: -1 | 1) => void): void {
  const { key, altKey } = event
  if (!altKey || (key !== 'ArrowUp' && key !== 'ArrowDown')) return
  event.preventDefault()
  move(key === 'ArrowUp' ? -1 : 1)
}
