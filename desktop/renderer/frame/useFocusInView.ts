import { useEffect, useEffectEvent } from 'react'
import { onceDrawn } from './motion/onceDrawn'

/** When another view takes the place of the one with the focus in it, the focus goes on to where one works there. */
export function useFocusInView(view: string, findPlace: () => HTMLElement | undefined): void {
  const goOn = useEffectEvent(() => {
    const { activeElement, body } = document
    // What was just hidden still has the focus for a moment.
    if (activeElement !== body && activeElement?.checkVisibility()) return
    findPlace()?.focus({ preventScroll: true })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever there is another view.
  useEffect(() => onceDrawn(() => goOn()), [view])
}
