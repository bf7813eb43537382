/**
 * At most two letters for a name, and a dot for none. A number at its end tells more than they do:
 * new interviews are called "Interview 01", "Interview 02" and so on.
 */
export function initials(name: string): string {
  const words = name.split(/[\s._-]+/).filter(Boolean)
  const [first = '·'] = words
  const last = words.length > 1 ? (words.at(-1) ?? '') : ''
  if (/^\d+$/.test(last)) return last.slice(-2)
  const letters = [first, last].map((word) => [...word][0] ?? '').join('')
  return [...letters.toLocaleUpperCase()].slice(0, 2).join('')
}
