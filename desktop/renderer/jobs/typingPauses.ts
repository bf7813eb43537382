const FIRST = 25
const [SHORTEST, LONGEST] = [18, 55]
/** Shared out among the characters still to come. */
const TOGETHER = 420

/** The milliseconds before each of so many characters: quick while there are many, calm at the end. */
export const typingPauses = (characters: number): number[] =>
  Array.from({ length: characters }, (_, typed) =>
    typed === 0 ? FIRST : Math.min(LONGEST, Math.max(SHORTEST, TOGETHER / (characters - typed))),
  )
