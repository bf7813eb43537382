import type { KeyboardEvent } from 'react'

const STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 }

/** Goes from child to child with the arrow keys, so that Tab needs to stop at the first one only. */
export function stepFocus(press: KeyboardEvent): void {
  const step = STEPS[press.key]
  if (!step) return
  const children = [...press.currentTarget.children]
  const next = children[children.indexOf(press.target as Element) + step]
  press.preventDefault()
  if (next instanceof HTMLElement) next.focus()
}
