/*
 * Checks thread columns and tick easing on a bar where one pixel stands for one second, so that
 * column numbers can be read as times.
 */
import { expect, test } from 'vitest'
import { threadColumns } from './threadColumns'
import { tickNearness, tickRadius } from './tickMotion'

const shape = {
  duration: 100,
  levels: new Float32Array(800).fill(1),
  rate: 8,
  turns: [{ start: 20, end: 60, voice: 'participant' }] as const,
  silences: [],
}
const size = { width: 100, reach: 10, still: 6 }

test('draws the loudest sound of each pixel in the colour of whoever speaks', () => {
  const levels = new Float32Array(800)
  // Level 321 lies at 40.125 seconds, inside column 40, which takes levels 316 to 323.
  levels[321] = 1
  const columns = threadColumns({ ...shape, levels }, size)
  expect(columns).toHaveLength(101)
  expect([39, 40, 41].map((x) => columns[x]?.half)).toEqual([0.7, 10.7, 0.7])
  expect([19, 20, 60, 61].map((x) => columns[x]?.voice)).toEqual([
    undefined,
    'participant',
    'participant',
    undefined,
  ])
})

test('a short silence is drawn wide enough to be seen, a long one as it is', () => {
  const flat = (start: number, end: number) =>
    threadColumns({ ...shape, silences: [{ start, end }] }, size).flatMap(({ half }, x) =>
      half < 1 ? x : [],
    )
  // Two pixels are widened to six around 40, while six are wide enough already. At the left edge
  // the range from -2 to 4 is cut to start at 0.
  expect(flat(39, 41)).toEqual([37, 38, 39, 40, 41, 42])
  expect(flat(30, 36)).toEqual([])
  expect(flat(0, 1)).toEqual([0, 1, 2, 3])
})

test('a tick feels the play head come near', () => {
  expect(tickNearness(0.5, 0.5, 0.02)).toBe(1)
  // At half the radius the cosine is zero, which leaves one half.
  expect(tickNearness(0.5, 0.51, 0.02)).toBeCloseTo(0.5)
  expect([tickNearness(0.5, 0.52, 0.02), tickNearness(0.5, 0.5, 0)]).toEqual([0, 0])
  expect([tickRadius(1000), tickRadius(100), tickRadius(0)]).toEqual([0.028, 0.16, 0.028])
})
