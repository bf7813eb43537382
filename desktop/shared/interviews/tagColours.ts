/** What an interview can be marked with. */
export const TRANSCRIPT_TAG_COLORS = [
  { value: '#86a67c', label: 'Green' },
  { value: '#cfa968', label: 'Amber' },
  { value: '#c08d84', label: 'Red' },
] as const

/** The calm palette, also for interviews that have no colour of their own. */
export const CALM_TAG_COLORS = [
  { value: '#86a67c', label: 'Sage' },
  { value: '#7e9ab5', label: 'Blue' },
  { value: '#cfa968', label: 'Amber' },
  { value: '#c08d84', label: 'Rose' },
  { value: '#9d8bae', label: 'Purple' },
  { value: '#a29e94', label: 'Grey' },
] as const
