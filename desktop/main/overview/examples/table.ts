/** A Markdown table for a note. */
export const table = (
  headings: readonly string[],
  rows: readonly (readonly (string | number)[])[],
): string =>
  [headings, headings.map(() => '---'), ...rows]
    .map((cells) => `| ${cells.join(' | ')} |`)
    .join('\n')
