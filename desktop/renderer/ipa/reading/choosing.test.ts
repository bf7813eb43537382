import { expect, test } from 'vitest'
import { stepChoice, trimRange } from './choosing'

const text = '  And then, slowly. '

const ranges: [start: number, end: number, words: string | undefined][] = [
  [0, text.length, 'And then, slowly.'],
  [-5, 4, 'An'],
  [0, 2, undefined],
]
for (const [start, end, words] of ranges) {
  test(`letters ${start} to ${end} choose ${words ?? 'nothing'}`, () => {
    const range = trimRange(text, start, end)
    expect(range && text.slice(range.start, range.end)).toBe(words)
  })
}

const steps: [from: number, by: 1 | -1, byWord: boolean, to: number][] = [
  [0, -1, false, 0],
  [3, 1, false, 4],
  [3, 1, true, 5],
  [5, 1, true, 11],
  [11, -1, true, 6],
  [text.length, 1, true, text.length],
]
for (const [from, by, byWord, to] of steps) {
  test(`a ${byWord ? 'word' : 'letter'} ${by > 0 ? 'on' : 'back'} from ${from} is ${to}`, () =>
    expect(stepChoice(text, from, by, byWord)).toBe(to))
}

test('a letter is chosen with its accent, and a picture as a whole', () => {
  const written = 'Cafe\u0301 👩‍👧!'
  const stops = (by: 1 | -1, head: number): number[] => {
    const next = stepChoice(written, head, by, false)
    return next === head ? [] : [next, ...stops(by, next)]
  }
  expect(stops(1, 0)).toEqual([1, 2, 3, 5, 6, 11, 12])
  expect(stops(-1, written.length)).toEqual([11, 6, 5, 3, 2, 1, 0])
})
