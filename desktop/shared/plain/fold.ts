import { onOneLine } from './onOneLine'

/** Letter case and the width of blanks make no other name. */
export const fold = (text: string): string => onOneLine(text.toLocaleLowerCase())
