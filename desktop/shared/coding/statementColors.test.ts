import { expect, test } from 'vitest'
import {
  exportFills,
  nextStatementColor,
  normalizeStatementBg,
  STATEMENT_COLORS,
  statementColorLabel,
} from './statementColors'

test('earlier fills count as the present ones, other colours stay as they are', () => {
  const colours = ['#F3E4C2', '#e8e2d4', '#ABCDEF', '', undefined]
  expect(colours.map(normalizeStatementBg)).toEqual([
    '#f2d382',
    '#ded0a8',
    '#ABCDEF',
    undefined,
    undefined,
  ])
  expect(['#F3E4C2', '#EEC2BF', '#ABCDEF'].map(statementColorLabel)).toEqual(['Amber', 'Rose', ''])
})

const all = STATEMENT_COLORS.map((swatch) => swatch.bg)
const next: [rule: string, used: (string | undefined)[], key: string][] = [
  ['is the first that is free', ['#F3E4C2', '#eec2bf', '', undefined], 'sky'],
  ['starts again when all are used', [...all, ...all], 'amber'],
  ['goes on with each further colour', [...all, '#abcdef'], 'rose'],
]
for (const [rule, used, key] of next) {
  test(`the next colour ${rule}`, () => expect(nextStatementColor(used).key).toBe(key))
}

test('a document prints amber for no colour, and keeps one it does not know', () => {
  expect(['', '#e4ddec', '#ABCDEF'].map(exportFills)).toEqual([
    { fill: '#f2d382', dot: '#b8892f' },
    { fill: '#d6c1ec', dot: '#7f66a3' },
    { fill: '#ABCDEF', dot: '#b8892f' },
  ])
})
