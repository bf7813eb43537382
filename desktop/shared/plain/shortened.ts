/** At most so many characters, the last one "…" when words are left out. */
export const shortened = (text: string, max: number): string =>
  // Half an emoji never stays at the end.
  text.length > max ? `${text.slice(0, max - 3).replace(/[\uD800-\uDBFF]$/, '')}…` : text
