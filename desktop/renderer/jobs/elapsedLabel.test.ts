/*
 * Checks that a span is cut to whole seconds, never negative, and that minutes run past sixty.
 */
import { expect, test } from 'vitest'
import { elapsedLabel } from './elapsedLabel'

const cases: [seconds: number, label: string][] = [
  [-3, '0s'],
  [59.9, '59s'],
  [125, '2m 05s'],
  [3725, '62m 05s'],
]
for (const [seconds, label] of cases) {
  test(`${seconds} s read as ${label}`, () => expect(elapsedLabel(0, seconds * 1000)).toBe(label))
}
