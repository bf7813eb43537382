/*
 * Checks what is left of a turn's field once the lines that copy extracts are taken out.
 */
import { expect, test } from 'vitest'
import { ownStatement } from './ownStatement'

/**
 * A copy must match whole lines in succession. Were 'At home' taken out before 'At home\nAlone',
 * the longer text would no longer match and 'Alone' would stay beside 'Again'.
 */
const cases: [rule: string, field: string, extracts: string[], own: string][] = [
  ['is all of it without extracts', 'Being asked for reasons', [], 'Being asked for reasons'],
  ['leaves out every copy', 'At home\nAlone\nAt home', ['At home'], 'Alone'],
  ['is nothing beside copies alone', ' At home \n\nAlone\n', ['Alone', 'At home'], ''],
  [
    'keeps a line that only holds the words of a copy',
    'At home at last',
    ['At home'],
    'At home at last',
  ],
  [
    'takes out the longer of two texts that share a line first',
    'At home\nAlone\nAt home\nAgain',
    ['At home', 'At home\nAlone'],
    'Again',
  ],
  [
    'keeps lines that a text of several lines only shares',
    'Alone\nAgain',
    ['At home\nAlone'],
    'Alone\nAgain',
  ],
]
for (const [rule, field, extracts, own] of cases) {
  test(`a turn’s own statement ${rule}`, () => expect(ownStatement(field, extracts)).toBe(own))
}
