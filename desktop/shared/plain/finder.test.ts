/*
 * Checks which texts a finder accepts, in spite of other apostrophes, accents or letter case.
 */
import { expect, test } from 'vitest'
import { finder } from './finder'

test('texts are found by the words in them, whatever signs they are written with', () => {
  // The undefined one is a field without a value: joining makes it an empty text.
  const texts = ['I don’t know.', 'Café', undefined, 'Ann']
  const found = (search: string) => [finder(search)(...texts), finder(search)('Don')]
  expect(found("DON'T ")).toEqual([true, false])
  expect(found('cafe\u0301')).toEqual([true, false])
  expect(found(' ')).toEqual([true, true])
})

test('a whole interview that is pasted into a search is looked for too', () => {
  // Some 70,000 characters, of which searchPattern takes only the first 1,000 into the pattern.
  const interview = 'I don’t know. '.repeat(5_000)
  expect([finder(interview)(interview), finder(interview)('I know.')]).toEqual([true, false])
})
