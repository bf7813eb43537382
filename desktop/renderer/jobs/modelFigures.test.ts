import { expect, test } from 'vitest'
import {
  formatModelSize,
  identificationTime,
  modelSizeClass,
  transcriptionTime,
} from './modelFigures'

const times: [seconds: number, model: string | undefined, words: string, voices: string][] = [
  [1800, 'whisper-small-int8', '21–45 minutes', '5–15 minutes'],
  [40, 'whisper-small-int8', 'about 1 minute', 'under a minute'],
  [20, 'whisper-small-int8', 'under a minute', 'under a minute'],
  [600, undefined, '10–30 minutes', '2–5 minutes'],
  [5400, 'Large-V3', '270–720 minutes', '14–45 minutes'],
]
for (const [seconds, model, words, voices] of times) {
  test(`${seconds} s with ${model ?? 'no model'} take ${words}`, () => {
    expect(transcriptionTime(seconds, model)).toBe(words)
    expect(identificationTime(seconds)).toBe(voices)
  })
}

test('a name that speaks of two sizes counts as the smaller', () => {
  expect(modelSizeClass('large-from-base')).toBe('base')
  expect(modelSizeClass('my-model')).toBe('unknown')
})

test('model sizes are decimal', () => {
  const sizes = [483e6, 999_999_999, 1e9, 1.15e9, 1.5e9].map(formatModelSize)
  expect(sizes).toEqual(['483 MB', '1000 MB', '1.0 GB', '1.2 GB', '1.5 GB'])
})
