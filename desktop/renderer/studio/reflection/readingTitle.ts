/** What the researcher reflects on while reading an interview. */
export const readingTitle = (participant: string, interview: string): string => {
  if (participant) return `Reflecting on ${participant}’s interview`
  return interview ? `Reflecting on ${interview}` : 'Reflecting on this interview'
}
