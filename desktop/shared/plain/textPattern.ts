import { escapeRegExp } from './escapeRegExp'

/**
 * A pattern that finds a text however it was written: keyboards and texts from elsewhere differ in their apostrophes,
 * "O'Brien" and "O’Brien", in their hyphens and in their spaces, an accent is stored in its letter or after it, and
 * pasted text can be broken anywhere.
 */
export function textPattern(text: string): string {
  const spellings = new Set([text, text.normalize('NFC'), text.normalize('NFD')])
  return [...spellings].map(patternOf).join('|')
}

const patternOf = (text: string): string =>
  escapeRegExp(text).replace(/['’]/g, "['’]").replace(/[-‐‑]/g, '[-‐‑]').replace(/\s+/g, '\\s+')
