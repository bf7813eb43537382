/*
 * Checks one row of awkward cells: a leading = gets an apostrophe, separators get quotes, null
 * stays empty.
 */
import { expect, test } from 'vitest'
import { csvText } from './csvText'

test('no text of a cell begins a row, a cell or a formula', () => {
  const row = ['=1+1', 'Low\r=1+1', 'Low\n"tide"', 'a,b', 'plain', 5, null]
  expect(csvText([row], { quoteAll: false, lineEnd: '\n' })).toBe(
    '\uFEFF\'=1+1,"Low\r=1+1","Low\n""tide""","a,b",plain,5,',
  )
})
