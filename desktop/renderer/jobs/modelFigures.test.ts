/*
 * Checks the estimated times at the points where their wording changes, how a model's name is
 * read, and how sizes are rounded.
 */
import { expect, test } from 'vitest'
import {
  formatModelSize,
  identificationTime,
  modelSizeClass,
  transcriptionTime,
} from './modelFigures'

/**
 * At 400 seconds the base model's slow speed of 0.15 gives exactly one minute, which is no longer
 * "under a minute".
 */
const times: [seconds: number, model: string | undefined, words: string, voices: string][] = [
  [300, 'whisper-base', 'under a minute', 'under a minute'],
  [400, 'whisper-base', 'about 1 minute', 'under a minute'],
  [3600, 'whisper-base', '1–9 minutes', '1–6 minutes'],
  [600, undefined, '1–30 minutes', 'about 1 minute'],
  [5400, 'Large-V3', '36–270 minutes', '1–9 minutes'],
]
for (const [seconds, model, words, voices] of times) {
  test(`${seconds} s with ${model ?? 'no model'} take ${words}`, () => {
    expect(transcriptionTime(seconds, model)).toBe(words)
    expect(identificationTime(seconds)).toBe(voices)
  })
}

test('a name that speaks of two sizes counts as the smaller', () => {
  // Classes are tried from tiny upwards, so "base" is found before "large".
  expect(modelSizeClass('large-from-base')).toBe('base')
  expect(modelSizeClass('my-model')).toBe('unknown')
})

test('model sizes are decimal', () => {
  // 999,999,999 bytes stay below the step to GB and round up to 1000 MB.
  const sizes = [483e6, 999_999_999, 1e9, 1.15e9, 1.5e9].map(formatModelSize)
  expect(sizes).toEqual(['483 MB', '1000 MB', '1.0 GB', '1.2 GB', '1.5 GB'])
})
