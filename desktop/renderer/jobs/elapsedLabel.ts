import { twoDigits } from '../../shared/plain/formatTimestamp'

/** "59s", "2m 05s", "62m 05s": the time between two moments, in milliseconds since 1970. */
export function elapsedLabel(start: number, end: number): string {
  const seconds = Math.max(0, Math.floor((end - start) / 1000))
  if (seconds < 60) return `${seconds}s`
  return `${Math.floor(seconds / 60)}m ${twoDigits(seconds % 60)}s`
}
