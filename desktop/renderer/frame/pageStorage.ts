/** The text under a page storage key; empty when it is missing or storage cannot be read. */
export function read(key: string): string {
  try {
    return localStorage.getItem(key) ?? ''
  } catch {
    return ''
  }
}
