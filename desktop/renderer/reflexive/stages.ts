import { has } from '../../shared/plain/has'

/** In the order of the work. */
export const PHASES = [
  { id: 'familiarise', label: 'Read & code' },
  { id: 'themes', label: 'Build themes' },
  { id: 'review', label: 'Review themes' },
  { id: 'findings', label: 'Write & export' },
] as const

const STAGES = [
  'home',
  'orientation',
  'familiarise',
  'code',
  'themes',
  'review',
  'findings',
] as const
export type Stage = (typeof STAGES)[number]

export const isStage = (value: unknown): value is Stage => has(STAGES, value)

/** An interview is open, to get to know it or to code it. */
export const isReading = (stage: Stage): stage is 'familiarise' | 'code' =>
  stage === 'familiarise' || stage === 'code'

/** A theme is in hand. */
export const isOnThemes = (stage: Stage): boolean =>
  stage === 'themes' || stage === 'review' || stage === 'findings'
