const WORDS = 'no one two three four five six seven eight nine ten eleven twelve'.split(' ')

/** A small number in words, as in running text; a larger one in digits. */
export const spelled = (count: number): string => WORDS[count] ?? String(count)
