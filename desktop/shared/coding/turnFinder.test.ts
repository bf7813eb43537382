import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { noteTurnFinder, type PassageLink, turnFinder } from './turnFinder'

const { segments } = makeDocument(
  { text: 'I was tired.' },
  { text: 'The tea was cold.' },
  { text: 'I was tired, and the door was open.' },
)

const cases: [rule: string, passage: PassageLink, line: number | undefined][] = [
  [
    'follows its turn to another line',
    { segment_id: 'turn-3', line_number: 1, quote: 'I was tired' },
    3,
  ],
  [
    'stays on its turn when the words were corrected',
    { segment_id: 'turn-1', line_number: 1, quote: 'tea' },
    1,
  ],
  ['without an id, is on its line if that holds the words', { line_number: 3, quote: 'I was' }, 3],
  ['without an id, is on the only turn that holds them', { line_number: 1, quote: 'tea' }, 2],
  ['without an id, stays on its line when several do', { line_number: 2, quote: 'I was' }, 2],
  ['without an id, stays on its line when none does', { line_number: 2, quote: 'coffee' }, 2],
  ['without words, is on its line', { line_number: 2, quote: '' }, 2],
  [
    'is found by its words when its turn was merged away',
    { segment_id: 'merged', line_number: 9, quote: 'the door' },
    3,
  ],
  ['has no turn when nothing leads to one', { line_number: 9, quote: 'I was' }, undefined],
]
for (const [rule, passage, line] of cases) {
  test(`a passage ${rule}`, () => {
    expect(turnFinder(segments)(passage)?.line_number).toBe(line)
  })
}

const notes: [rule: string, segmentId: string, quote: string, line: number | undefined][] = [
  ['stays on its turn while that holds its words', 'turn-3', 'I was tired', 3],
  ['goes with its words when its turn was split', 'turn-1', 'tea', 2],
  ['stays on its turn when only others say its words', 'turn-1', 'the door', 1],
  ['goes with its words when its turn was merged away', 'merged', 'tea', 2],
  ['stays on its turn when its words were corrected', 'turn-1', 'coffee', 1],
  ['about the whole interview is on no turn', '', '', undefined],
]
for (const [rule, segmentId, quote, line] of notes) {
  test(`a reading note ${rule}`, () => {
    expect(noteTurnFinder(segments)({ segmentId, quote })?.line_number).toBe(line)
  })
}
