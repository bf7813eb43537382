import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { controlsIn } from './controlsIn'

/**
 * For a part whose controls come and go with the work: when the one with the focus goes, its
 * neighbour takes the focus over, or the first control where all are changed at once, or the screen
 * when none is left.
 */
export function useSteadyFocus<Part extends HTMLElement>(
  heirIs: 'neighbour' | 'first' = 'neighbour',
) {
  const part = useRef<Part>(null)
  const place = useRef(-1)
  const focused = useRef<Element>(null)

  // Leaving by hand is a blur; a control that was taken away is not. One that is busy may still go, or come back.
  useLayoutEffect(() => {
    if (place.current < 0 || document.activeElement !== document.body) return
    if (focused.current?.isConnected) return
    const controls = controlsIn(part.current)
    const next = controls[heirIs === 'first' ? 0 : Math.min(place.current, controls.length - 1)]
    if (!next) place.current = -1
    const heir = next ?? document.querySelector('main')
    heir?.focus({ preventScroll: true })
  })

  return {
    ref: part,
    onFocus: ({ target }: FocusEvent) => {
      place.current = controlsIn(part.current).indexOf(target as HTMLElement)
      focused.current = target
    },
    onBlur: ({ target }: FocusEvent) => {
      if (!target.matches(':disabled')) place.current = -1
    },
  }
}
