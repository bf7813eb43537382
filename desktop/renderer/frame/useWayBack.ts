import { type MouseEvent, useLayoutEffect, useRef } from 'react'

/**
 * For the buttons that move one of a list: at either end the one that led there can't be pressed any more, and the
 * focus goes on to the way back. While the move is stored, all of them rest.
 */
export function useWayBack<Group extends HTMLElement>() {
  const group = useRef<Group>(null)
  const pressed = useRef<HTMLButtonElement>(null)
  useLayoutEffect(() => {
    if (!pressed.current) return
    const isAtEnd = pressed.current.disabled
    const back = isAtEnd && group.current?.querySelector<HTMLElement>(':enabled')
    if (back) back.focus({ preventScroll: true })
    if (back || !isAtEnd) pressed.current = null
  })
  return {
    ref: group,
    onClickCapture({ target }: MouseEvent) {
      pressed.current = (target as Element).closest('button')
    },
  }
}
