/** How an undo label names a thing: `Add code` and this give "Add code “Belonging”". Nothing for no name. */
export const quoteName = (name: unknown): string =>
  typeof name === 'string' && name.trim() ? ` “${name.trim()}”` : ''
