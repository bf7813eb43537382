/** A text from outside as it is; whatever else came in its place counts as none. */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '')
