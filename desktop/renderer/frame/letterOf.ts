const FOREIGN_LETTER = /^(?!\p{scx=Latin})\p{L}$/u

/** What a key stands for, in lower case. While Cyrillic or Arabic is typed, that is what a Latin keyboard has there. */
export const letterOf = ({ key, code }: Pick<KeyboardEvent, 'key' | 'code'>): string =>
  FOREIGN_LETTER.test(key) && code.startsWith('Key')
    ? code.slice('Key'.length).toLowerCase()
    : key.toLowerCase()
