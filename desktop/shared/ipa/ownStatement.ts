interface Line {
  text: string
  /** Its place in the field, from 0. */
  at: number
}

const linesOf = (field: string): Line[] => field.split('\n').map((text, at) => ({ text, at }))

function without(lines: readonly Line[], copy: readonly string[]): Line[] {
  const rest = [...lines]
  for (let at = 0; at + copy.length <= rest.length; ) {
    const isCopy = copy.every((line, index) => rest[at + index]?.text.trim() === line)
    if (isCopy) rest.splice(at, copy.length)
    else at += 1
  }
  return rest
}

/** Those that are no copies of extracts, given the texts of these. */
function ownLines(field: string, extracts: readonly string[]): Line[] {
  const longestFirst = extracts
    .map((text) => text.trim())
    .filter(Boolean)
    .sort((a, b) => b.length - a.length)
  return longestFirst.reduce(
    (lines, text) =>
      without(
        lines,
        text.split('\n').map((line) => line.trim()),
      ),
    linesOf(field),
  )
}

/**
 * The statement that a turn's own field holds beside copies of those that are extracts, given their texts. While one
 * of those changes, its old text is a copy too.
 */
export const ownStatement = (field: string, extracts: readonly string[]): string =>
  ownLines(field, extracts)
    .map(({ text }) => text)
    .join('\n')
    .trim()

/** The field with another statement in the place of its own; the copies stay. */
export function replaceOwnStatement(
  field: string,
  extracts: readonly string[],
  own: string,
): string {
  const before = new Set(ownLines(field, extracts).map(({ at }) => at))
  const copies = linesOf(field).flatMap(({ text, at }) => (before.has(at) ? [] : text))
  return [copies.join('\n'), own.trim()].filter(Boolean).join('\n')
}
