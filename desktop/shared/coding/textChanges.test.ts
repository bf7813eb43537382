import { expect, test } from 'vitest'
import { changesBetween } from './changesBetween'
import { spokenText, TURN_END } from './spokenText'
import { changeText, joinChanges, type TextChange, takeBack } from './textChanges'

test('two changes beside each other are the same as one, which can be taken back', () => {
  const text = 'I had slept there.'
  const first = { at: 6, was: 'slept', is: 'been' }
  const all: TextChange[] = [
    { at: 10, was: '', is: ' asleep' },
    { at: 8, was: 'en', is: '' },
    { at: 5, was: ' been there', is: '' },
    { at: 2, was: 'had ', is: "'ve " },
    { at: 7, was: 'ee', is: 'or' },
  ]
  for (const next of all) {
    const both = joinChanges(first, next)
    const now = changeText(changeText(text, first), next)
    expect(changeText(text, both)).toBe(now)
    expect(changeText(now, takeBack(both))).toBe(text)
  }
})

const copies: [what: string, before: string[], after: string[], changes: TextChange[]][] = [
  ['a word', ['a: So tied.'], ['a: So tide.'], [{ at: 5, was: 'ed', is: 'de' }]],
  ['a split', ['a: So be it.'], ['a: So', 'b: be it.'], [{ at: 2, was: ' ', is: TURN_END }]],
  ['a join', ['a: So', 'b: be it.'], ['a: So be it.'], [{ at: 2, was: TURN_END, is: ' ' }]],
  [
    'a word in each of two turns',
    ['a: No no.', 'b: Ha.'],
    ['a: No.', 'b: Ah.'],
    [
      { at: 2, was: ' no', is: '' },
      { at: 4, was: 'Ha', is: 'Ah' },
    ],
  ],
]
for (const [what, before, after, changes] of copies) {
  test(`what was changed between two copies of an interview is found: ${what}`, () => {
    const [was, is] = [before, after].map((turns) =>
      turns.map((turn) => ({ id: turn.slice(0, 1), text: turn.slice(3) })),
    ) as [{ id: string; text: string }[], { id: string; text: string }[]]
    expect(changesBetween(was, is)).toEqual(changes)
    expect(changes.reduce(changeText, spokenText(was))).toBe(spokenText(is))
  })
}
