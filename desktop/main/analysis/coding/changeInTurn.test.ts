import { expect, test } from 'vitest'
import { followChange, withoutBlanks } from '../../../shared/coding/followChange'
import { changeText } from '../../../shared/coding/textChanges'
import { changeInTurn } from './changeInTurn'

const MARK = 'my mother'
const lines: [what: string, was: string, is: string, now: string][] = [
  [
    'another word behind them',
    'Then I met my mother at home.',
    'Then I met my mother back at home.',
    MARK,
  ],
  [
    'a word less before them',
    'Then I um met my mother at home.',
    'Then I met my mother at home.',
    MARK,
  ],
  ['one of them put right', 'Then I met my mother.', 'Then I met my old mother.', 'my old mother'],
  ['a word said twice', 'Then my my mother left.', 'Then my mother left.', MARK],
  ['its first word said twice', 'my mother left.', 'my oh my mother left.', MARK],
  ['other words', 'Then I met my mother.', 'So we left.', 'So we left.'],
]
for (const [what, was, is, now] of lines) {
  test(`marked words stay themselves when all of their turn is put in again with ${what}`, () => {
    const start = was.lastIndexOf(MARK)
    const change = changeInTurn(was, { at: 0, was, is })
    expect(changeText(was, change)).toBe(is)
    const moved = followChange(was, change, { start, end: start + MARK.length })
    const words = withoutBlanks(is, moved)
    expect(is.slice(words.start, words.end)).toBe(now)
  })
}
