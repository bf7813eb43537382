import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { controlsIn } from './controlsIn'

/**
 * For a part whose controls come and go with the work: when the one with the focus goes, its
 * neighbour takes the focus over, or the first control where all are changed at once, or the part
 * itself when none is left: Tab goes on from there. Where only the chosen row has further controls, `next` is the row behind it.
 * A function finds another heir; it is told how many of the controls before the one that went are still there.
 */
export function useSteadyFocus<Part extends HTMLElement>(
  heirIs:
    | 'neighbour'
    | 'first'
    | 'next'
    | ((part: Part | null, before: number) => HTMLElement | null | undefined) = 'neighbour',
) {
  const part = useRef<Part>(null)
  const place = useRef(-1)
  const before = useRef<Element[]>([])
  const focused = useRef<Element>(null)
  const group = useRef<HTMLFieldSetElement>(null)

  // Leaving by hand is a blur; a control that was taken away is not. One that is busy may still go, or come back.
  useLayoutEffect(() => {
    if (place.current < 0 || document.activeElement !== document.body) return
    if (focused.current?.isConnected) return
    // Its neighbours can't take the focus before they can be used.
    if (group.current?.isConnected && group.current.disabled) return
    const controls = controlsIn(part.current)
    const behind = before.current.filter(({ isConnected }) => isConnected).length
    const places = { neighbour: place.current, first: 0, next: behind }
    const next =
      typeof heirIs === 'function'
        ? heirIs(part.current, behind)
        : controls[Math.min(places[heirIs], controls.length - 1)]
    if (!next) place.current = -1
    const heir = next ?? emptied(part.current) ?? document.querySelector('main')
    heir?.focus({ preventScroll: true })
  })

  return {
    ref: part,
    onFocus: ({ target }: FocusEvent) => {
      const controls = controlsIn(part.current)
      place.current = controls.indexOf(target as HTMLElement)
      before.current = controls.slice(0, Math.max(0, place.current))
      focused.current = target
      group.current = target.closest('fieldset')
    },
    onBlur: ({ target }: FocusEvent) => {
      if (!target.matches(':disabled')) place.current = -1
    },
  }
}

function emptied(part: HTMLElement | null): HTMLElement | undefined {
  if (!part?.checkVisibility()) return undefined
  part.tabIndex = -1
  return part
}
