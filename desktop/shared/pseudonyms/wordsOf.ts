/** A long list of words, as it is best read. */
export const wordsOf = (list: string): ReadonlySet<string> => new Set(list.trim().split(/\s+/))
