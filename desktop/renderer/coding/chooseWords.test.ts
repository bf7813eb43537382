import { expect, test } from 'vitest'
import { chooseWords } from './chooseWords'

const TEXT = '  Well, I stayed.  '

const cases: [rule: string, chosen: string, key: string, then: string][] = [
  ['begins with the first word', '', 'ArrowRight', 'Well,'],
  ['has nothing to take away at first', '', 'ArrowLeft', ''],
  ['takes the next word in', 'Well,', 'ArrowRight', 'Well, I'],
  ['lets go of the last word, and of the blank before it', 'Well, I', 'ArrowLeft', 'Well,'],
  ['lets go of an only word', 'Well,', 'ArrowLeft', ''],
  ['moves the start on', 'Well, I stayed.', 'Alt ArrowRight', 'I stayed.'],
  ['moves the start back', 'I stayed.', 'Alt ArrowLeft', 'Well, I stayed.'],
  ['never moves the start over the end', 'stayed.', 'Alt ArrowRight', 'stayed.'],
]
for (const [rule, chosen, key, then] of cases) {
  test(rule, () => {
    const start = TEXT.indexOf(chosen)
    const before = chosen ? { start, end: start + chosen.length } : undefined
    const press = { key: key.replace('Alt ', ''), altKey: key.startsWith('Alt') }
    const after = chooseWords(TEXT, before, press)
    expect(after ? TEXT.slice(after.start, after.end) : '').toBe(then)
  })
}
test('chooses nothing among blanks', () => {
  expect(chooseWords('  ', undefined, { key: 'ArrowRight', altKey: false })).toBeUndefined()
})
test('chooses a letter at a time where words have no blanks between them', () => {
  const text = 'はい。そう'
  const first = chooseWords(text, undefined, { key: 'ArrowRight', altKey: false })
  expect(first).toEqual({ start: 0, end: 1 })
  const third = { start: 0, end: 4 }
  expect(chooseWords(text, third, { key: 'ArrowLeft', altKey: false })).toEqual({
    start: 0,
    end: 3,
  })
})
test('leads on with the left arrow in Arabic and Hebrew', () => {
  const text = 'كان ذلك في مارس.'
  expect(chooseWords(text, undefined, { key: 'ArrowRight', altKey: false })).toBeUndefined()
  const first = chooseWords(text, undefined, { key: 'ArrowLeft', altKey: false })
  expect(first).toEqual({ start: 0, end: 3 })
  expect(chooseWords(text, first, { key: 'ArrowLeft', altKey: false })).toEqual({
    start: 0,
    end: 7,
  })
})
