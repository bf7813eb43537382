/** In the order of the work. */
export const PHASES = [
  { id: 'read', label: 'Read and code' },
  { id: 'framework', label: 'Build framework' },
  { id: 'chart', label: 'Chart and compare' },
  { id: 'compare', label: 'Write and export' },
] as const

export type Stage = (typeof PHASES)[number]['id']

export const isStage = (value: unknown): value is Stage => PHASES.some(({ id }) => id === value)
