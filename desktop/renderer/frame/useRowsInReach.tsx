import { type ReactNode, useEffect, useRef, useState } from 'react'

/** More than fit in a window. */
const STEP = 40
/** How far below the window the list goes on, so that nobody meets its end. */
const AHEAD = '1200px'

/** A long list, drawn as far as somebody has come in it. `end` stands after its rows, in what scrolls. */
export function useRowsInReach<Row>(rows: readonly Row[]): {
  rows: readonly Row[]
  end: ReactNode
} {
  const [reached, setReached] = useState(STEP)
  const end = useRef<HTMLDivElement>(null)
  const isLonger = rows.length > reached
  // biome-ignore lint/correctness/useExhaustiveDependencies: an end that is still in reach is told again only when it is watched anew.
  useEffect(() => {
    if (!end.current) return
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) setReached((now) => now + STEP)
      },
      { scrollMargin: AHEAD },
    )
    observer.observe(end.current)
    return () => observer.disconnect()
  }, [isLonger, reached])
  return { rows: rows.slice(0, reached), end: isLonger && <div ref={end} /> }
}
