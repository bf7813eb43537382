import { twoDigits } from '../../shared/plain/formatTimestamp'

/** h:mm:ss, as spreadsheets read a time, from seconds or from a shown time like 12:34; else empty. */
export function spreadsheetTime(time: number | string | null | undefined): string {
  const seconds = typeof time === 'string' ? secondsOf(time.trim()) : time
  if (typeof seconds !== 'number' || !Number.isFinite(seconds)) return ''
  const whole = Math.max(0, Math.floor(seconds))
  const minutes = Math.floor(whole / 60)
  return `${Math.floor(minutes / 60)}:${twoDigits(minutes % 60)}:${twoDigits(whole % 60)}`
}

function secondsOf(text: string): number | undefined {
  if (!/^\d+(?::\d\d){1,2}$/.test(text)) return undefined
  return text.split(':').reduce((total, part) => total * 60 + Number(part), 0)
}
