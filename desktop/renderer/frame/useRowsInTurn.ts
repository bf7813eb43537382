import { useDeferredValue } from 'react'

/** More than fit in a window. */
const FIRST = 20

/** The first rows of a long list at once, and the rest when those are painted. */
export function useRowsInTurn<Row>(rows: readonly Row[]): readonly Row[] {
  const painted = useDeferredValue(true, false)
  return painted ? rows : rows.slice(0, FIRST)
}
