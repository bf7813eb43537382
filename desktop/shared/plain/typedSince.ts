/** What is left of a text without the part that was stored meanwhile. One that was changed otherwise stays whole. */
export const typedSince = (stored: string, now: string): string =>
  now.startsWith(stored) ? now.slice(stored.length).trimStart() : now
