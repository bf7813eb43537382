import { expect, test } from 'vitest'
import { makeEpisode } from '../../../../testing/makeAnalyticState'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { makeTurn } from '../../../../testing/makeTurn'
import { courseOf, interviewOrder } from './interviewOrder'

const times = [0, 150, 590]
const timed = times.map((start, index) =>
  makeTurn({ id: `t${index + 1}`, line_number: index + 1, start, end: start + 10 }),
)
const untimed = [1, 2, 3, 4, 5].map((line) =>
  makeTurn({ id: `u${line}`, line_number: line, start: 0, end: 0 }),
)
const annotations = [
  makeAnnotation({ id: 'late', transcript_id: 'timed', segment_id: 't3', line_number: 3 }),
  makeAnnotation({ id: 'early', transcript_id: 'timed', segment_id: 't2', line_number: 2 }),
  makeAnnotation({ id: 'middle', transcript_id: 'untimed', segment_id: 'u3', line_number: 3 }),
]
const told = makeTurn({
  ...{ id: 't4', line_number: 4, start: 600, end: 1200, text: 'I left. Then I came back.' },
  words: [
    { id: 'left', text: 'left', start: 601, end: 602 },
    { id: 'came', text: 'came', start: 900, end: 901 },
  ],
})
const courses = { timed: courseOf(timed), untimed: courseOf(untimed), long: courseOf([told]) }
/** Of one long answer. */
const parts = ['I left.', 'came back'].map((quote) =>
  makeAnnotation({ id: quote, transcript_id: 'long', segment_id: 't4', line_number: 4, quote }),
)
const order = (...evidenceIds: string[]) =>
  interviewOrder([makeEpisode({ evidenceIds })], [...annotations, ...parts], courses)

test('passages are marked where they were said, in that order', () => {
  expect(order('late', 'early', 'gone')).toEqual({
    marks: [
      { at: 0.25, label: 'Leaving · 02:30' },
      { at: 590 / 600, label: 'Leaving · 09:50' },
    ],
    span: '00:00 to 10:00',
  })
})

test('an interview without times runs by its lines', () => {
  expect(order('middle')).toEqual({
    marks: [{ at: 0.5, label: 'Leaving · passage 3' }],
    span: 'in the order the interview runs',
  })
})

test('passages of one answer stand where their words are heard', () => {
  expect(order('came back', 'I left.').marks).toEqual([
    { at: 0.5, label: 'Leaving · 10:00' },
    { at: 0.75, label: 'Leaving · 15:00' },
  ])
})
