import type { MouseEvent } from 'react'

/**
 * For what moves away when it is pressed, or then does the opposite: the second click of a double one would hit what
 * comes in its place.
 */
export const firstClick = (press: () => void) => (event: MouseEvent) => {
  if (event.detail < 2) press()
}
