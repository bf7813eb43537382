import { onOneLine } from './onOneLine'

/** Limits in characters. */
export const INTERVIEWER_NAME_MAX = 60
/** Long enough for any title; without a bound, a single word could keep the page busy for minutes. */
export const PROJECT_TITLE_MAX = 300
export const PROJECT_COVER_LABEL_MAX = 24
export const PROJECT_DEADLINE_LABEL_MAX = 40

/** The text on one line, cut between whole characters; null when it is blank or no text. */
export function oneLine(text: unknown, max: number): string | null {
  if (typeof text !== 'string') return null
  const line = onOneLine(text)
  return Array.from(line).slice(0, max).join('').trim() || null
}
