/** The text with every run of white space as one space, and none around it. */
export const onOneLine = (text: string): string => text.replace(/\s+/g, ' ').trim()
