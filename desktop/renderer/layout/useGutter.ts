import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import type { Side } from './nearEdge'

interface Gutter {
  /** Window pixels where the tab begins. */
  top: number
  /** The free space between the window's edge and the work column. */
  gutter: number
}

/** The free space beside the work column, with a way to look again. */
export function useGutter(side: Side, work: () => Element | null, layout: unknown) {
  const [box, setBox] = useState<Gutter>({ top: 160, gutter: 28 })

  function measure(): number {
    const column = work()?.getBoundingClientRect()
    if (!column) return box.gutter
    const free = side === 'left' ? column.left : innerWidth - column.right
    const gutter = Math.max(12, Math.round(free))
    const top = Math.max(8, Math.round(column.top + 12))
    if (top !== box.top || gutter !== box.gutter) setBox({ top, gutter })
    return gutter
  }

  const look = useEffectEvent(measure)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another layout has other measures.
  useLayoutEffect(() => {
    look()
  }, [layout])
  useEffect(() => {
    const resized = () => look()
    addEventListener('resize', resized)
    return () => removeEventListener('resize', resized)
  }, [])
  return { ...box, measure }
}
