import { read } from './pageStorage'

const PHASES = ['morning', 'day', 'evening', 'night'] as const
export type Phase = (typeof PHASES)[number]

/** The part of the day by the local clock, unless page storage names another. */
export function currentPhase(time = new Date()): Phase {
  const chosen = read('kw-scene-phase')
  const phase = PHASES.find((name) => name === chosen)
  if (phase) return phase
  const hour = time.getHours()
  if (hour < 5 || hour > 20) return 'night'
  if (hour < 11) return 'morning'
  return hour < 17 ? 'day' : 'evening'
}
