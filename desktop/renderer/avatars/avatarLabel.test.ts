/*
 * Checks the words for a preset, a cat, a text that is no token and several made tokens. Each row
 * of the table becomes its own test, named by its rule. Made tokens are built from parts by
 * `made`, so those rows also go through `parseMadeToken` inside `avatarLabel`.
 */
import { expect, test } from 'vitest'
import { madeTokenId } from '../../shared/avatars/avatarTokens'
import { avatarLabel } from './avatarLabel'
import { madeParts } from './avatarPresets'

const made = (...values: Parameters<typeof madeParts>) => madeTokenId(madeParts(...values))

/**
 * The token is typed unknown, as `avatarLabel` takes it. In the last row the extras go in as
 * scarf, freckles, glasses, aid and come out as glasses, freckles, aid, scarf.
 */
const labels: [rule: string, token: unknown, label: string][] = [
  [
    'a preset has its own words',
    'participant-avatar-01',
    'Short dark hair, sage top, light-medium, neutral skin tone',
  ],
  ['a cat is named by its coat', 'cat:1;kind=grey', 'A grey cat'],
  ['what is no token has no words', 'participant-avatar-17', ''],
  [
    'a covering over a shaved head is named alone',
    made(7, 'none', 'black', 'turban', 'clay', ['beard'], 'blue'),
    'A clay turban and a beard, blue top, tan, golden skin tone',
  ],
  [
    'a headscarf hides the hair',
    made(0, 'long', 'rose', 'headscarf', 'sage', [], 'amber'),
    'A sage headscarf, amber top, light, rosy skin tone',
  ],
  [
    'extras follow the order of speech, and a scarf has the colour of covers',
    made(1, 'short', 'black', 'none', 'clay', ['scarf', 'freckles', 'glasses', 'aid'], 'grey'),
    'Short dark hair, glasses, freckles, a hearing aid and a clay scarf, grey top, light, neutral skin tone',
  ],
]
for (const [rule, token, label] of labels) {
  test(rule, () => expect(avatarLabel(token)).toBe(label))
}
