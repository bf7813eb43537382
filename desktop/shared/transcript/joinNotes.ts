/** Two notes of one kind as one: the later gets a line of its own, a repeated one is said once. */
export function joinNotes(first = '', second = ''): string {
  const [earlier, later] = [first.trim(), second.trim()]
  if (!earlier || !later || earlier === later) return earlier || later
  return `${earlier}\n${later}`
}
