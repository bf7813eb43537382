/** A name as it is compared: blanks around it and letter case make no other name. */
export const plainName = (name: string): string => name.trim().toLowerCase()

export const sameName = (first: string, second: string): boolean =>
  plainName(first) === plainName(second)

/** "Anna" of "Anna Walker", and the whole of it. */
export const isPartOfName = (part: string, name: string): boolean => {
  const words = plainName(name).split(/\s+/)
  return plainName(part)
    .split(/\s+/)
    .every((word) => words.includes(word))
}
