/** A name as it is compared: blanks around it and letter case make no other name. */
export const plainName = (name: string): string => name.trim().toLowerCase()

export const sameName = (first: string, second: string): boolean =>
  plainName(first) === plainName(second)
