import type { MouseEvent } from 'react'

/**
 * For what does the opposite when it is pressed again, stays until something is stored, or gives way to another of the
 * same name: the second click of a double one would press that too, and `swallowStrayPresses` lets it through.
 */
export const firstClick = (press: (event: MouseEvent) => void) => (event: MouseEvent) => {
  if (event.detail < 2) press(event)
}
