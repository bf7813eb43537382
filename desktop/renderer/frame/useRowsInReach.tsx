import { type ReactNode, useEffect, useRef, useState } from 'react'

/** How far beyond what is in view the list goes on, so that nobody meets its end. */
const AHEAD = '800px'

/** A long list, drawn a few rows at a time as far as somebody has come in it. `end` stands after them. */
export function useRowsInReach<Row>(
  rows: readonly Row[],
  step = 20,
): {
  rows: readonly Row[]
  end: ReactNode
} {
  const [reached, setReached] = useState(step)
  const end = useRef<HTMLDivElement>(null)
  const isLonger = rows.length > reached
  // biome-ignore lint/correctness/useExhaustiveDependencies: an end that is still in reach is told again only when it is watched anew.
  useEffect(() => {
    if (!end.current) return
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) setReached((now) => now + step)
      },
      { scrollMargin: AHEAD },
    )
    observer.observe(end.current)
    return () => observer.disconnect()
  }, [isLonger, reached, step])
  return { rows: rows.slice(0, reached), end: isLonger && <div ref={end} /> }
}
