/** A passage as Markdown shows quotations, also when it has several lines. */
export const markdownQuotation = (words: string): string => `> “${words.replaceAll('\n', '\n> ')}”`
