import { expect, test } from 'vitest'
import type { ExportStyle } from '../../shared/export/exportStyle'
import { wordFontArgs, wordStyleArgs } from './wordArguments'

const sizes: [sent: unknown, size: string][] = [
  ...([undefined, null, 0, 'large', Number.NaN].map((sent) => [sent, '11']) as [unknown, string][]),
  [5, '8'],
  [8.5, '8.5'],
  ['12', '12'],
  [20, '16'],
]
for (const [sent, size] of sizes) {
  test(`a font size of ${sent} gives ${size}`, () => {
    const style = { fontSize: sent, fontFamily: '' } as ExportStyle
    expect(wordFontArgs(style)).toEqual(['--font-name', 'Georgia', '--font-size', size])
  })
}

test('documents are styled unless they are to be plain', () => {
  expect([undefined, { wordStyle: 'plain' } as const].map(wordStyleArgs)).toEqual([[], ['--plain']])
})
