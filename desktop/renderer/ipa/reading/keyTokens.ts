/** Keys for one attribute, with blanks between them: a restored study can bring ids that hold blanks themselves. */
export const keyTokens = (keys: readonly string[]): string =>
  keys.map((key) => key.replace(/[\s%]/g, encodeURIComponent)).join(' ')

/** Finds the elements whose attribute names a key. */
export const withKey = (attribute: string, key: string): string =>
  `[${attribute}~="${CSS.escape(keyTokens([key]))}"]`
