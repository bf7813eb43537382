import { plannedLength } from './focusSession'

export const LENGTH_NAMES = { '25': '25 min', '50': '50 min', custom: 'Custom' }

/** The length to start with, as it was chosen. */
export interface SessionLength {
  choice: keyof typeof LENGTH_NAMES
  /** What stands in the field for a length of one's own. */
  custom: string
}

export const minutesOf = ({ choice, custom }: SessionLength): number =>
  plannedLength(Number(choice === 'custom' ? custom : choice) || 0)

/** The choice that repeats a session. */
export function lengthLike(plannedMinutes: number, before: SessionLength): SessionLength {
  if (plannedMinutes === 25) return { ...before, choice: '25' }
  if (plannedMinutes === 50) return { ...before, choice: '50' }
  return { choice: 'custom', custom: String(plannedMinutes) }
}
