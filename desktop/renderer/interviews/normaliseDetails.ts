/** A comma between digits belongs to a number; a stroke inside a word belongs to the word. */
const SEPARATOR = /(?<!\d),|,(?!\d)|(?<=\s)[-–|·](?=\s)/

/** What was noted about a participant, as it is shown: "34 · Repair technician · Liverpool". */
export const normaliseDetails = (details?: string | null): string =>
  (details ?? '')
    .split(SEPARATOR)
    .map((piece) => piece.trim())
    .filter(Boolean)
    .join(' · ')
