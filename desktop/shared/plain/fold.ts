/** Letter case and the width of blanks make no other name. */
export const fold = (text: string): string => text.toLocaleLowerCase().replace(/\s+/g, ' ').trim()
