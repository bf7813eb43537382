const linesOf = (text: string): string[] => text.split('\n')

const trimmed = (lines: readonly string[]): string[] => lines.map((line) => line.trim())

function without(lines: readonly string[], copy: readonly string[]): string[] {
  const rest = [...lines]
  for (let at = 0; at + copy.length <= rest.length; ) {
    const found = trimmed(rest.slice(at, at + copy.length))
    if (found.every((line, index) => line === copy[index])) rest.splice(at, copy.length)
    else at += 1
  }
  return rest
}

/**
 * The statement that a turn's own field holds beside copies of those that are extracts, given their texts. While one
 * of those changes, its old text is a copy too.
 */
export function ownStatement(field: string, extracts: readonly string[]): string {
  const longestFirst = extracts
    .map((text) => text.trim())
    .filter(Boolean)
    .sort((a, b) => b.length - a.length)
  return longestFirst
    .reduce((lines, text) => without(lines, trimmed(linesOf(text))), linesOf(field))
    .join('\n')
    .trim()
}
