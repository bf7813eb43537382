import { useMemo, useSyncExternalStore } from 'react'
import { has } from '../../shared/plain/has'
import { read } from './pageStorage'

const PHASES = ['morning', 'day', 'evening', 'night'] as const
export type Phase = (typeof PHASES)[number]

/** The part of the day by the local clock, unless page storage names another. */
export function currentPhase(time = new Date()): Phase {
  const chosen = read('kw-scene-phase')
  if (has(PHASES, chosen)) return chosen
  const hour = time.getHours()
  if (hour < 5 || hour > 20) return 'night'
  if (hour < 11) return 'morning'
  return hour < 17 ? 'day' : 'evening'
}

/** Looks at the clock every minute, and when the window comes back from a sleep. */
function watchTheClock(look: () => void): () => void {
  const timer = setInterval(look, 60_000)
  addEventListener('focus', look)
  return () => {
    clearInterval(timer)
    removeEventListener('focus', look)
  }
}

/** The part of the day; a screen that reads it is drawn again when it changes. */
export const useTimeOfDay = (): Phase => useSyncExternalStore(watchTheClock, () => currentPhase())

/** Local midnight of today; a screen that reads it is drawn again when the day changes. */
export function useToday(): Date {
  const day = useSyncExternalStore(watchTheClock, () => new Date().toDateString())
  return useMemo(() => new Date(day), [day])
}
