import { expect, test } from 'vitest'
import { anonymiseText } from '../pseudonyms/pseudonymise'
import { resolveStatementSpan, spanInAnonymised } from './statementSpan'

const text = 'Yes, Ann said yes. Yes!'

const cases: [rule: string, quote: string, saved: number[], span: number[] | undefined][] = [
  ['stays where it was saved', 'Yes', [19, 22], [19, 22]],
  ['stays with its words after an edit', 'said', [8, 12], [9, 13]],
  ['never moves to one of several places with its words', 'Yes', [18, 21], undefined],
  ['without saved offsets is found by its words', 'said', [], [9, 13]],
  ['that was cut out of the text is gone', 'no', [0, 2], undefined],
  ['without words is nowhere', '', [4, 4], undefined],
]
for (const [rule, quote, [quote_start, quote_end], span] of cases) {
  test(`a quotation ${rule}`, () => {
    const found = resolveStatementSpan({ quote, quote_start, quote_end }, text)
    expect(found && [found.start, found.end]).toEqual(span)
  })
}

test('a highlight moves with the names before it, or is left out', () => {
  const anonymise = (text: string) =>
    anonymiseText(text, [{ real_value: 'Ann', pseudonym: 'Beatrice' }])
  const span = { start: 9, end: 17 }
  const anonymised = anonymise(text)
  expect(spanInAnonymised(text, span, anonymised, anonymise)).toEqual({ start: 14, end: 22 })
  expect(spanInAnonymised(text, span, text, anonymise)).toBeUndefined()
})
