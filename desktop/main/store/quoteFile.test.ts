/*
 * Compares the joined output of quoteFile with JSON.stringify of the same text, for empty,
 * escaped, long and unusual input.
 */
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { userDataDir } from './dataFolder'
import { quoteFile } from './quoteFile'

temporaryDataFolder()

/**
 * The two repeated texts take 320,000 and 260,000 bytes in UTF-8, so each needs several reads of
 * 64 KiB.
 */
const texts: [what: string, text: string][] = [
  ['no text', ''],
  ['records', JSON.stringify([{ quote: 'She said “no”, \\ and\tleft.' }], null, 2)],
  ['lines of another system', 'first\r\nsecond\f\b'],
  ['more than is read at once', '“Yes,”\n😀 '.repeat(20_000)],
  ['characters that no text should hold', '\u0000“b”\u001b\u007f\u2028'.repeat(20_000)],
]
test.each(texts)('a file with %s is quoted as JSON has it', (_what, text) => {
  const path = join(userDataDir(), 'text')
  writeFileSync(path, text)
  // Each piece is copied as it comes, because the generator writes the next one into the same
  // buffer.
  const pieces = Array.from(quoteFile(path), (piece) => Buffer.from(piece))
  expect(Buffer.concat(pieces).toString() === JSON.stringify(text)).toBe(true)
})
