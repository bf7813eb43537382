/*
 * Checks how samples are dealt, on five passages of three interviews; each quotes its own id, so
 * that a result reads as a string.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { samplePassages } from './samplePassages'

const study = [
  ['Ann', '1'],
  ['Ann', '2'],
  ['Ben', '3'],
  ['Ann', '4'],
  ['Cara', '5'],
].map(([transcript_id, id]) => makeAnnotation({ id, transcript_id, quote: id, code_ids: ['tea'] }))
const sample = (evidenceIds: string[], limit?: number) =>
  samplePassages({ codeIds: ['tea'], evidenceIds }, study, limit)
    .map(({ id }) => id)
    .join('')

test('a sample goes from interview to interview, those that are quoted first', () => {
  expect(sample([])).toBe('135')
  expect(sample(['4', '5'])).toBe('453')
  // Ann's queue is 4, 1, 2. After the first round of 4, 5, 3 only she has passages left.
  expect(sample(['4', '5'], 9)).toBe('45312')
  expect(sample([], 0)).toBe('')
})
