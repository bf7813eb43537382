/*
 * Checks the limits of the maker's history and the rules for switching extras on and off.
 */
import { expect, test } from 'vitest'
import type { TokenAlso } from '../../shared/avatars/avatarTokens'
import { madeParts } from './avatarPresets'
import { changeParts, type MakerState, undoChange } from './makerHistory'
import { withPart } from './tokenParts'

const plain = madeParts(0, 'long', 'auburn', 'none', 'purple', [], 'purple')

test('the last 41 of 45 changes can be undone', () => {
  let state: MakerState = { parts: plain, history: [] }
  // Change n sets tone n % 12, so the tone tells which state an undo has reached.
  for (let change = 1; change <= 45; change++) state = changeParts(state, { tone: change % 12 })
  let undone = 0
  for (; state.history.length > 0; undone++) state = undoChange(state)
  expect(undone).toBe(41)
  // The 45 changes push states 0 to 44, of which the last 41 are kept: 4 to 44. The oldest is
  // therefore the one with tone 4.
  expect(state.parts.tone).toBe(4)
})

test('a choice that makes the token too long to keep changes nothing', () => {
  const also: TokenAlso[] = ['glasses', 'moustache', 'freckles', 'earrings', 'headphones', 'flower']
  const full = changeParts(
    { parts: plain, history: [] },
    { also: [...also, 'headband', 'necklace'] },
  )
  // Eight extras still fit, so it is the ninth that is refused below.
  expect(full.history).toHaveLength(1)
  // A refused choice returns the very same state object, hence toBe and not toEqual.
  expect(changeParts(full, { also: withPart(full.parts.also, 'bowtie') })).toBe(full)
})

const either: [rule: string, also: TokenAlso[], extra: TokenAlso, left: TokenAlso[]][] = [
  ['a beard takes off a moustache', ['moustache', 'aid'], 'beard', ['aid', 'beard']],
  ['a moustache takes off a beard', ['beard'], 'moustache', ['moustache']],
  ['what is on is taken away', ['beard', 'aid'], 'beard', ['aid']],
]
for (const [rule, also, extra, left] of either) {
  test(rule, () => expect(withPart(also, extra)).toEqual(left))
}
