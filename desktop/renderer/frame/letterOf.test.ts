/*
 * Runs letterOf over a table of keys, one test for each row.
 */
import { expect, test } from 'vitest'
import { letterOf } from './letterOf'

/**
 * ж stays as typed, since its code Semicolon does not start with Key.
 */
const keys: [key: string, code: string, letter: string][] = [
  ['Z', 'KeyZ', 'z'],
  // Where German keyboards have their Z.
  ['z', 'KeyY', 'z'],
  ['я', 'KeyZ', 'z'],
  ['ئ', 'KeyZ', 'z'],
  ['ж', 'Semicolon', 'ж'],
  ['é', 'Digit2', 'é'],
  [' ', 'Space', ' '],
  ['Enter', 'Enter', 'enter'],
]
for (const [key, code, letter] of keys) {
  test(`"${key}" on ${code} is "${letter}"`, () => expect(letterOf({ key, code })).toBe(letter))
}
