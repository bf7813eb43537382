/*
 * Checks which side each field of a merged turn comes from. Each row overrides fields of two
 * otherwise equal turns and names the fields that matter in the result.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../testing/makeTurn'
import { mergeSegments } from './mergeSegments'
import type { TranscriptSegment } from './transcriptDocument'

type Fields = Partial<TranscriptSegment>

/**
 * The later turn in the rows about pseudonyms; an earlier turn without the field takes its label,
 * provided that the speaker is the same.
 */
const pseudonymised = { text: 'Hi.', anonymised_text: 'Hi.', anonymised_speaker: 'P1' }

const merges: [rule: string, a: Fields, b: Fields, result: Fields][] = [
  ['leaves no stray space', { text: ' ' }, { text: ' Yes. ' }, { text: 'Yes.' }],
  [
    'adds no space to Chinese',
    { text: '是。' },
    { text: '我们回家了。' },
    { text: '是。我们回家了。' },
  ],
  [
    'leaves a Thai name whole',
    { text: 'ฉันชื่อสมใ' },
    { text: 'จมาจากเชียงใหม่' },
    { text: 'ฉันชื่อสมใจมาจากเชียงใหม่' },
  ],
  [
    'joins notes and codes once',
    { memo: 'A', codes: ['x', 'y'], theme: '' },
    { memo: 'B', codes: ['y', 'z'], theme: 'T' },
    { memo: 'A\nB', codes: ['x', 'y', 'z'], theme: 'T' },
  ],
  [
    'needs a pseudonymised text on both sides',
    { text: 'A', anonymised_text: 'A' },
    { text: 'B' },
    { text: 'A B', anonymised_text: '' },
  ],
  ['takes the later pseudonym of one speaker', {}, pseudonymised, { anonymised_speaker: 'P1' }],
  ['keeps a pseudonym out of date', { anonymised_speaker: '' }, pseudonymised, {}],
  [
    'has no pseudonym for two speakers',
    { speaker: 'Ann' },
    pseudonymised,
    { anonymised_speaker: '' },
  ],
  [
    'keeps the recognised words of either side',
    {},
    { words: [{ id: 'w', text: 'Hi', start: 1, end: 2 }] },
    { words: [{ id: 'w', text: 'Hi', start: 1, end: 2 }] },
  ],
]
for (const [rule, a, b, result] of merges) {
  test(`merging ${rule}`, () => {
    // The second turn differs in id and end, so that the identity must come from the first and the
    // end from the second.
    const merged = mergeSegments(makeTurn(a), makeTurn({ id: 'later', end: 20, ...b }))
    expect(merged).toMatchObject({ id: 'turn', end: 20, ...result })
  })
}

test('merged turns that were never pseudonymised and have no words get neither field', () => {
  // A match by fields would overlook an extra one, so the keys themselves are compared. Their
  // order counts too: the first turn is spread before anything else, which keeps its keys in
  // place.
  expect(Object.keys(mergeSegments(makeTurn(), makeTurn()))).toEqual(Object.keys(makeTurn()))
})
