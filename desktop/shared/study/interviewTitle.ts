/**
 * Gives a missing, null or empty title a fallback; blanks alone count as a title.
 */
export const interviewTitle = (title?: string | null): string => title || 'Untitled interview'
