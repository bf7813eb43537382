import { type RefObject, useLayoutEffect, useRef } from 'react'

/** When a node or a link goes with the focus on it, the map takes that over. Answers what to hear of the focus. */
export function useFocusOnMap(viewport: RefObject<HTMLElement | null>) {
  const isInside = useRef(false)
  // Leaving by hand is a blur; a button that was taken away is not.
  useLayoutEffect(() => {
    const { activeElement, body } = document
    const isLost = activeElement === body || activeElement?.hasAttribute('inert')
    if (isInside.current && isLost) viewport.current?.focus({ preventScroll: true })
  })
  return (isFocused: boolean) => {
    isInside.current = isFocused
  }
}
