import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { type EditorPlace, editorAddress, placeAsked } from './editorAddress'

const heard = ['We', 'drove', 'home.'].map((text, index) => ({
  ...{ id: text, text, start: 10 + index, end: 11 + index },
}))
const { segments } = makeDocument(
  { text: 'Why?', start: 0, end: 1 },
  { text: 'We drove home.', start: 10, end: 13, words: heard },
)

const places: [where: string, place: EditorPlace | undefined, line?: number, before?: string][] = [
  ['its beginning', undefined],
  ['a line', { line: 2 }, 2, ''],
  ['words of a line', { line: 2, letter: 3 }, 2, 'We '],
  ['the word that is heard at a moment', { at: 12.5 }, 2, 'We drove '],
  ['its beginning when the line has gone', { line: 3 }],
]
for (const [where, place, line, before = ''] of places) {
  test(`an address leads to ${where}`, () => {
    const { search } = new URL(editorAddress('tea', 'ruth', place), 'https://kelpwick.invalid')
    const asked = placeAsked(new URLSearchParams(search), 'tea', 'ruth', segments)
    const turn = segments.find(({ id }) => id === asked?.segmentId)
    expect(turn?.line_number).toBe(line)
    if (turn) expect(asked?.share).toBeCloseTo(before.length / turn.text.length)
  })
}
