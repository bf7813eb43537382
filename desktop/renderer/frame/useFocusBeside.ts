import { type MouseEvent, useLayoutEffect, useRef } from 'react'

/**
 * For a few controls side by side. Some buttons can't be pressed again: what they moved is at the end of its list, or
 * the field beside them is empty now. The focus then goes on to the first of the group that can be used, once one can.
 */
export function useFocusBeside<Group extends HTMLElement>() {
  const group = useRef<Group>(null)
  const pressed = useRef<HTMLButtonElement>(null)
  useLayoutEffect(() => {
    const { activeElement, body } = document
    if (activeElement !== body && activeElement !== pressed.current) pressed.current = null
    if (!pressed.current?.disabled) return
    const next = group.current?.querySelector<HTMLElement>(':enabled')
    if (!next) return
    next.focus({ preventScroll: true })
    pressed.current = null
  })
  return {
    ref: group,
    onClickCapture({ target }: MouseEvent) {
      pressed.current = (target as Element).closest('button')
    },
  }
}
