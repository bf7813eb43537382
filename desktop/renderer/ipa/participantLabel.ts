/** What an interview's participant is called where space is short: the first part of its title, else the pseudonym. */
export const participantLabel = (title: string | null | undefined, pseudonym: string): string =>
  (title ?? '').split(/\s\|\s/)[0]?.trim() || pseudonym.trim() || 'This participant'
