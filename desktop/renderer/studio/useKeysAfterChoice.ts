import { useLayoutEffect, useRef } from 'react'
import { controlsIn } from '../frame/controlsIn'
import { scrollerOf } from '../frame/holdStill'

/**
 * For a list whose ticked rows bring forth a bar of actions: when the bar has gone, and the focus with it, the keys go
 * on at the first row in view.
 */
export function useKeysAfterChoice<List extends HTMLElement>(hasTicked: boolean) {
  const list = useRef<List>(null)
  const had = useRef(hasTicked)
  useLayoutEffect(() => {
    const isOver = had.current && !hasTicked
    had.current = hasTicked
    const { current: rows } = list
    if (!isOver || !rows || document.activeElement !== document.body) return
    const { top } = (scrollerOf(rows) ?? rows).getBoundingClientRect()
    const boxes = [...rows.querySelectorAll<HTMLElement>('input[type="checkbox"]')]
    const next = boxes.find((box) => box.getBoundingClientRect().top >= top) ?? controlsIn(rows)[0]
    next?.focus({ preventScroll: true })
  }, [hasTicked])
  return list
}
