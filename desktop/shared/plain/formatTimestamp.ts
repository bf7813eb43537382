/** 01:05, and from one hour on 1:02:05. A time that is unknown or below 0 reads as 00:00. */
export function formatTimestamp(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0
  const hours = Math.floor(whole / 3600)
  const clock = `${twoDigits(Math.floor(whole / 60) % 60)}:${twoDigits(whole % 60)}`
  return hours ? `${hours}:${clock}` : clock
}

export const twoDigits = (value: number): string => String(value).padStart(2, '0')
