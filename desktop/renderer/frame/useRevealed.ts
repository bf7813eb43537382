import { useEffect, useRef } from 'react'

/** Pixels of a row that have to be seen for it to count as in view. */
const HEAD = 48

/** For a row of a list that scrolls: the list, and nothing around it, goes to the row as soon as that is wanted. */
export function useRevealed<Row extends HTMLElement>(isWanted: boolean) {
  const row = useRef<Row>(null)
  useEffect(() => {
    if (!isWanted) return
    // By then the others have opened or closed.
    const frame = requestAnimationFrame(() => {
      const list = row.current?.offsetParent
      const top = row.current?.offsetTop ?? 0
      if (!list) return
      const isInView = top >= list.scrollTop && top <= list.scrollTop + list.clientHeight - HEAD
      if (!isInView) list.scrollTop = top
    })
    return () => cancelAnimationFrame(frame)
  }, [isWanted])
  return row
}
