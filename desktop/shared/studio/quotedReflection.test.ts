/*
 * Checks which texts `readQuotedReflection` parts into a quotation and a reflection, and which it
 * leaves whole.
 */
import { expect, test } from 'vitest'
import { type QuotedReflection, readQuotedReflection } from './quotedReflection'

/**
 * A passage ends at a closing mark that a blank line follows, directly or after its place. So “She
 * said ”no”.” keeps its inner marks, while “Low” with more words behind it is no passage.
 */
const cases: [rule: string, text: string, read: QuotedReflection][] = [
  [
    'takes the passage with its place',
    ' “The tide,\nit waits.” (line 12, 03:25)\n\nShe waits too.\n',
    { quote: 'The tide,\nit waits.', line: 12, time: '03:25', rest: 'She waits too.' },
  ],
  ['needs no place', '“She said ”no”.”\n\nWhy?', { quote: 'She said ”no”.', rest: 'Why?' }],
  ['needs no time', '“Low.” (line 3)\n\nAh.', { quote: 'Low.', line: 3, rest: 'Ah.' }],
  ['leaves the rest its own quotations', '“A”\n\n“B”\n\nC', { quote: 'A', rest: '“B”\n\nC' }],
  [
    'is not looked for in later paragraphs',
    '“Low” is her word.\n\nShe says “ebb”\n\nWhy?',
    { rest: '“Low” is her word.\n\nShe says “ebb”\n\nWhy?' },
  ],
  ['needs a blank line', '“Low” is her word.', { rest: '“Low” is her word.' }],
]
for (const [rule, text, read] of cases) {
  test(`a quoted reflection ${rule}`, () => expect(readQuotedReflection(text)).toEqual(read))
}
