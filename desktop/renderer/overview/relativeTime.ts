import { countOf } from '../../shared/plain/countOf'

/** How long ago a stored time was, as one would say it; nothing for a text that is no time. */
export function relativeTime(time: string): string {
  const minutes = Math.round((Date.now() - Date.parse(time)) / 60_000)
  if (Number.isNaN(minutes)) return ''
  if (minutes < 1) return 'just now'
  if (minutes < 60) return `${minutes} min ago`
  const hours = Math.round(minutes / 60)
  if (hours < 24) return `${countOf(hours, 'hour')} ago`
  const days = Math.round(hours / 24)
  if (days === 1) return 'yesterday'
  if (days < 30) return `${days} days ago`
  const months = Math.round(days / 30)
  if (months < 12) return `${countOf(months, 'month')} ago`
  return `${countOf(Math.round(months / 12), 'year')} ago`
}
