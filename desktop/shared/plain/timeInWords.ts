/** "9.30am" for 09:30, "2pm" for 14:00, nothing for a text that is no time. */
export function timeInWords(time: string): string {
  const [, hours = '', minutes] = /^(\d\d):(\d\d)$/.exec(time) ?? []
  if (!minutes) return ''
  const hour = Number(hours) % 12 || 12
  return `${hour}${minutes === '00' ? '' : `.${minutes}`}${Number(hours) < 12 ? 'am' : 'pm'}`
}
