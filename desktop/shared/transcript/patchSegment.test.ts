/*
 * Runs `patchSegment` over a table of edits to see which pseudonymised copies survive and which
 * are emptied.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../testing/makeTurn'
import { patchSegment } from './patchSegment'
import type { TranscriptSegment } from './transcriptDocument'

type Fields = Partial<TranscriptSegment>

const pseudonymised = { text: 'Hi.', anonymised_text: 'Hi.', anonymised_speaker: 'P1' }

/**
 * The result is spread last over turn and patch, so it names only what differs from a plain merge.
 * Strict equality also counts a key holding undefined, so a speaker never pseudonymised must not
 * gain one.
 */
const patches: [rule: string, turn: Fields, patch: Fields, result: Fields][] = [
  ['an edited text', pseudonymised, { text: 'Ho.' }, { anonymised_text: '' }],
  ['the same text', pseudonymised, { text: 'Hi.' }, { anonymised_text: 'Hi.' }],
  ['a new speaker', pseudonymised, { speaker: 'Ann' }, { anonymised_speaker: '' }],
  ['a new speaker, never pseudonymised', {}, { speaker: 'Ann' }, {}],
  [
    'a text with its pseudonymised copy',
    pseudonymised,
    { text: 'Ho.', anonymised_text: 'Ho!' },
    {},
  ],
]
for (const [rule, fields, patch, result] of patches) {
  test(`patching with ${rule}`, () => {
    const turn = makeTurn(fields)
    expect(patchSegment(turn, patch)).toStrictEqual({ ...turn, ...patch, ...result })
  })
}
