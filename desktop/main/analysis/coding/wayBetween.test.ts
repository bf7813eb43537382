import { expect, test } from 'vitest'
import { makeDocument } from '../../../testing/makeTurn'
import { wayBetween } from './wayBetween'

const before = makeDocument({ text: 'I I think so.' }, { text: 'Yes.' })
const after = makeDocument({ text: 'I think so.' }, { text: 'Yes.' })
const changes = (typed: unknown) =>
  wayBetween(before, after, typed).steps.flatMap((step) => step.changes)

test('an interview is followed by what was typed', () => {
  const typed = [
    { at: 0, was: 'I', is: '' },
    { at: 0, was: ' ', is: '' },
  ]
  expect(changes(typed)).toEqual(typed)
})

const wrong: [what: string, typed: unknown][] = [
  ['isn’t a list', 'I think'],
  ['has something else in it', [null]],
  ['is incomplete', [{ at: 0, was: 'I ' }]],
  ['is before the start', [{ at: -13, was: 'I ', is: '' }]],
  ['changes what isn’t there', [{ at: 0, was: 'We', is: '' }]],
  ['leads elsewhere', [{ at: 0, was: 'I I', is: 'We' }]],
]
for (const [what, typed] of wrong) {
  test(`an interview is followed by comparing it when what was typed ${what}`, () => {
    expect(changes(typed)).toEqual([{ at: 2, was: 'I ', is: '' }])
  })
}
