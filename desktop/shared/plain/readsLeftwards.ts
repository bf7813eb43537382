const LEFTWARDS = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1eeff}]/u

/** Whether a text is written from right to left, as Arabic and Hebrew are: its first letter tells. */
export const readsLeftwards = (text: string): boolean =>
  LEFTWARDS.test(/\p{L}/u.exec(text)?.[0] ?? '')
