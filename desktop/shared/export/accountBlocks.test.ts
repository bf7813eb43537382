import { expect, test } from 'vitest'
import { reflexiveAccountBlocks } from './accountBlocks'

test('quotations take their places between the paragraphs', () => {
  const blocks = reflexiveAccountBlocks({
    writing: '\n\n One.\nStill one.\n \n\nTwo.\n\nThree.\n\n ',
    evidenceIds: ['late', 'first', 'unplaced', 'second'],
    quotationPositions: { late: 7, first: 0, second: 2, unknown: 1 },
  })
  expect(blocks.map((block) => block.text ?? `«${block.quotationId}»`)).toEqual([
    '«first»',
    ' One.\nStill one.',
    'Two.',
    '«second»',
    'Three.',
    '«late»',
    '«unplaced»',
  ])
})

test('an account without writing is its quotations', () => {
  const blocks = reflexiveAccountBlocks({ writing: '\n \n', evidenceIds: ['a', 'b'] })
  expect(blocks).toEqual([{ quotationId: 'a' }, { quotationId: 'b' }])
})
