/** At most two letters for a name, and a dot for none. */
export function initials(name: string): string {
  const words = name.split(/[\s._-]+/).filter(Boolean)
  const [first = '·'] = words
  const last = words.length > 1 ? words.at(-1) : undefined
  const letters = [first, last ?? ''].map((word) => [...word][0] ?? '').join('')
  return [...letters.toLocaleUpperCase()].slice(0, 2).join('')
}
