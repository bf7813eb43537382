/**
 * For texts that are written as in a manuscript: an indented line goes on from the one before, and after a
 * blank line it begins a paragraph.
 */
export const joinLines = <Written>(written: Written): Written =>
  JSON.parse(JSON.stringify(written), (_key, value: unknown) =>
    typeof value === 'string'
      ? value.replace(/(\n*)\n +/g, (_, blank) => (blank ? '\n\n' : ' '))
      : value,
  )
