import { useCallback, useState } from 'react'

/** What one compares, from one visit of the comparison to the next. */
export interface Comparing {
  /** Ids of the chosen cases; empty for all of them. */
  chosen: readonly string[]
  page: number
  /** The two cases whose difference is being written. */
  pair: string
  difference: string
}

const START: Comparing = { chosen: [], page: 0, pair: '', difference: '' }

export function useComparing() {
  const [comparing, setComparing] = useState(START)
  const change = useCallback(
    (patch: Partial<Comparing>) => setComparing((now) => ({ ...now, ...patch })),
    [],
  )
  return { ...comparing, change }
}
