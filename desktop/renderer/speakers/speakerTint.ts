import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'

/** Sage, clay, slate and ochre, by day and at night. Marks beside a name, never the colour of its text. */
const TINTS = [
  'light-dark(#5f7457, #8eae9a)',
  'light-dark(#9a6b4a, #c99a78)',
  'light-dark(#5b6b82, #9fb0c8)',
  'light-dark(#9a8235, #d2b867)',
] as const

/** A speaker's colour, by their place among the `speakerLabels` of the interview. */
export function speakerTint(label: string, labels: readonly string[]): string {
  if (label === NEEDS_REVIEW) return 'var(--warn-ink)'
  return TINTS[Math.max(0, labels.indexOf(label)) % TINTS.length] ?? TINTS[0]
}
