/** Each name once, in the order in which they came, and no blanks. */
export const distinctNames = (names: readonly (string | undefined)[]): string[] => [
  ...new Set(names.flatMap((name) => name || [])),
]
