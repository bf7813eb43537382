/** A turn's field with one more note, on a line of its own. */
export const appendNoteLine = (field: string, text: string): string =>
  field ? `${field}\n${text}` : text
