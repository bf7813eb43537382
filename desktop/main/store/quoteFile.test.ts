import { expect, test } from 'vitest'
import { quoteFile } from './quoteFile'

const texts: [what: string, text: string][] = [
  ['no text', ''],
  ['records', JSON.stringify([{ quote: 'She said “no”, \\ and\tleft.' }], null, 2)],
  ['lines of another system', 'first\r\nsecond\f\b'],
  ['letters of every length', 'aä€😀\u007f\u2028'],
  ['characters that no text should hold', 'a\u0000“b”\u001b'],
]
test.each(texts)('a file with %s is quoted as JSON has it', (_what, text) => {
  expect(quoteFile(Buffer.from(text)).toString()).toBe(JSON.stringify(text))
})
