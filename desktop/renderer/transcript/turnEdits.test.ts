import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { mergeTurnUp, splitTurn } from './turnEdits'

const heard = ['Hello', 'there'].map((text, index) => ({
  id: text,
  text,
  start: 10 + index,
  end: 10.8 + index,
}))
const places: [rule: string, text: string, caret: number | undefined, parts: string[]][] = [
  ['at the caret', 'Hello there', 5, ['Hello', 'there']],
  [
    'between the middle words without a caret',
    'Yes, Margaret did.',
    undefined,
    ['Yes, Margaret', 'did.'],
  ],
  ['between words for a caret at its start', 'Hello there', 0, ['Hello', 'there']],
  ['between words for a caret at its end', 'Hello there', 11, ['Hello', 'there']],
  ['nowhere when it is a single word', ' Margaret ', undefined, [' Margaret ']],
  ['nowhere when nothing stands before the caret', '  Hello', 1, ['  Hello']],
  ['nowhere when it is a single letter', ' I ', 2, [' I ']],
]
for (const [rule, text, caret, parts] of places) {
  test(`a turn is split ${rule}`, () => {
    const { segments } = makeDocument({ text }, { text: 'Next.' })
    const turns = splitTurn(segments, 'turn-1', caret, 'new')
    expect(turns.map((turn) => turn.text)).toEqual([...parts, 'Next.'])
  })
}

test('the halves meet where the next word is heard, or in proportion to the text', () => {
  const text = 'Hello there'
  const timed = makeDocument({ text, start: 10, end: 12, words: heard, memo: 'Warm.' })
  expect(splitTurn(timed.segments, 'turn-1', 3, 'new')).toMatchObject([
    { id: 'turn-1', text: 'Hel', end: 11, memo: 'Warm.' },
    { id: 'new', text: 'lo there', start: 11, memo: '' },
  ])
  const untimed = makeDocument({ text: 'x'.repeat(40), start: 10, end: 14 })
  expect(splitTurn(untimed.segments, 'turn-1', 10, 'new')).toMatchObject([
    { end: 11 },
    { start: 11 },
  ])
})

test('a turn written without blanks keeps the times of both halves', () => {
  const words = ['我们', '回家', '了。'].map((text, id) => ({
    id: `${id}`,
    text,
    start: id,
    end: id + 1,
  }))
  const { segments } = makeDocument({ text: '我们回家了。', start: 0, end: 3, words })
  expect(splitTurn(segments, 'turn-1', 2, 'new')).toMatchObject([
    { text: '我们', end: 1, words: words.slice(0, 1) },
    { text: '回家了。', start: 1, words: words.slice(1) },
  ])
  expect(splitTurn(segments, 'turn-1', undefined, 'new')).toHaveLength(2)
})

test('a turn joins the one above it, and the first stays as it is', () => {
  const { segments } = makeDocument({ text: 'I think so' }, { text: 'Yes.' }, { text: 'Why?' })
  expect(mergeTurnUp(segments, 'turn-2').map(({ text }) => text)).toEqual([
    'I think so Yes.',
    'Why?',
  ])
  expect(mergeTurnUp(segments, 'turn-1')).toBe(segments)
})
