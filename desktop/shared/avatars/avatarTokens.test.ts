/*
 * Checks that a made avatar survives being written and read, and which values count as an avatar
 * at all. Most refusals alter one part of the same valid text, so each shows a single rule.
 */
import { expect, test } from 'vitest'
import {
  isAvatarToken,
  type MadeToken,
  madeTokenId,
  parseMadeToken,
  TOKEN_ALSO,
} from './avatarTokens'

/**
 * The extras are in the order of `TOKEN_ALSO`; otherwise reading the text back would not give an
 * equal list.
 */
const made: MadeToken = {
  tone: 3,
  hair: 'long',
  hairColour: 'darkBrown',
  cover: 'none',
  coverColour: 'sage',
  also: ['glasses', 'beard'],
  top: 'clay',
}
const text = madeTokenId(made)

test('a made avatar is read back as it was written', () => {
  expect(parseMadeToken(text)).toEqual(made)
  // Order and repeats in the list make no difference to the text.
  expect(madeTokenId({ ...made, also: ['beard', 'glasses', 'beard'] })).toBe(text)
})

/**
 * With all thirteen extras the text has 188 characters, over the limit of 160. "tone=03" and
 * "tone=" are read as 3 and 0, both in range, and are refused because they would be written back
 * as "tone=3" and "tone=0".
 */
const cases: [rule: string, value: unknown, accepted: boolean][] = [
  ['takes the last preset', 'participant-avatar-16', true],
  ['refuses a preset before the first', 'participant-avatar-00', false],
  ['refuses a preset after the last', 'participant-avatar-17', false],
  ['takes a made avatar without extras', madeTokenId({ ...made, also: [] }), true],
  [
    'refuses a made avatar that is too long',
    madeTokenId({ ...made, also: [...TOKEN_ALSO] }),
    false,
  ],
  ['refuses a leading zero', text.replace('tone=3', 'tone=03'), false],
  ['refuses a missing tone', text.replace('tone=3', 'tone='), false],
  ['refuses an unknown tone', text.replace('tone=3', 'tone=12'), false],
  ['refuses extras out of order', text.replace('glasses,beard', 'beard,glasses'), false],
  ['refuses an empty extra', text.replace('glasses,beard', 'glasses,,beard'), false],
  ['refuses a repeated extra', text.replace('glasses,beard', 'glasses,glasses'), false],
  ['refuses an unknown extra', text.replace('glasses,beard', 'glasses,sword'), false],
  ['refuses another order', text.replace('tone=3;hair=long', 'hair=long;tone=3'), false],
  ['refuses a name every object has', text.replace('hair=long', 'hair=constructor'), false],
  ['takes a cat', 'cat:1;kind=tabby', true],
  ['refuses a cat in capitals', 'cat:1;kind=Tabby', false],
  ['refuses a cat with something after it', 'cat:1;kind=tabby;', false],
  ['refuses what is no text', { id: 'participant-avatar-16' }, false],
]
for (const [rule, value, accepted] of cases) {
  test(rule, () => expect(isAvatarToken(value)).toBe(accepted))
}
