import { has } from '../../shared/plain/has'

/** In the order of the work. */
export const PHASES = [
  { id: 'familiarise', label: 'Read & code' },
  { id: 'themes', label: 'Build themes' },
  { id: 'review', label: 'Review themes' },
  { id: 'findings', label: 'Write & export' },
] as const

const OTHERS = ['home', 'orientation', 'code'] as const

export type Stage = (typeof PHASES)[number]['id'] | (typeof OTHERS)[number]

export const isStage = (value: unknown): value is Stage =>
  has(OTHERS, value) || PHASES.some(({ id }) => id === value)

/** The phase that a stage belongs to, by whose name it is called. */
export const phaseOf = (stage: Stage) => (stage === 'code' ? 'familiarise' : stage)

/** An interview is open, to get to know it or to code it. */
export const isReading = (stage: Stage): stage is 'familiarise' | 'code' =>
  stage === 'familiarise' || stage === 'code'

/** A theme is in hand. */
export const isOnThemes = (stage: Stage): boolean =>
  stage === 'themes' || stage === 'review' || stage === 'findings'
