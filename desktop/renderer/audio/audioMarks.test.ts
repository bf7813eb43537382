/*
 * Checks where a mark lands in the recording, what it is called and when there is none, along with
 * the words before a quote and the colour beside it. Most cases run through one table: the fields
 * of an annotation go through `marksOf`, and a row without a mark expects an empty list.
 */
import { expect, test } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { buildAudioMarks, contextBefore, statementMarker } from './audioMarks'

/**
 * 86 characters, with "the long" at 35: in a turn from 10 to 20 seconds that is 10 + 10 × 35 / 86,
 * about 14.07.
 */
const said =
  'I drove over every weekend. It was the long drive home that I remember most, honestly.'
/**
 * One turn for each way of timing: by its share of the text, with words said twice, with a start
 * below zero, and with words that have times of their own.
 */
const interview = makeDocument(
  { text: said, start: 10, end: 20 },
  { text: 'yes and yes', start: 20, end: 22 },
  { text: 'Before it began.', start: -1, end: 3 },
  {
    text: 'Then we moved.',
    start: 30,
    end: 40,
    words: [
      { id: '1', text: 'Then', start: 30, end: 30.5 },
      { id: '2', text: 'we', start: 33, end: 33.2 },
      { id: '3', text: 'moved', start: 33.2, end: 34 },
    ],
  },
)
/**
 * "gone" is missing on purpose: a code without a name is dropped from the label, and a passage
 * with no other code gets no mark.
 */
const codes = new Map([
  ['home', 'Home'],
  ['care', 'Care'],
])
const marksOf = (fields: Partial<Annotation>) =>
  buildAudioMarks([makeAnnotation(fields)], 'interview', interview, codes).map(
    ({ id, time, label }) => [id, time, label],
  )

/**
 * The spaces around the note show that the label is trimmed.
 */
const statement = { note_kind: 'experiential', note_text: ' Driving as care ' } as const
const cases: [rule: string, fields: Partial<Annotation>, mark?: [string, number, string]][] = [
  [
    'a statement, as far into its turn as into the text',
    { ...statement, quote: 'the long drive home', code_ids: ['home'] },
    ['statement:extract', 10 + (10 * said.indexOf('the long')) / said.length, 'Driving as care'],
  ],
  [
    'a coded passage, from its first word as it was heard',
    { line_number: 4, quote: 'moved', code_ids: ['home', 'gone', 'care'] },
    ['extract:extract', 33.2 - 0.15, 'Home · Care'],
  ],
  [
    'a statement without words is a coded passage',
    { ...statement, note_text: ' ', quote: 'I drove', code_ids: ['home'] },
    ['extract:extract', 10, 'Home'],
  ],
  ['only codes that are gone', { quote: 'I drove', code_ids: ['gone'] }],
  ['another interview', { ...statement, quote: 'I drove', transcript_id: 'other' }],
  [
    'a statement whose turn was merged into another',
    { ...statement, quote: 'I drove', segment_id: 'gone', line_number: 2 },
    ['statement:extract', 10, 'Driving as care'],
  ],
  ['a blank quote', { ...statement, quote: ' ' }],
  ['words said twice', { ...statement, quote: 'yes', line_number: 2 }],
  ['a turn without good times', { ...statement, quote: 'Before', line_number: 3 }],
]
for (const [rule, fields, mark] of cases) {
  test(`${mark ? 'marks' : 'leaves out'} ${rule}`, () => {
    expect(marksOf(fields)).toEqual(mark ? [mark] : [])
  })
}

// No names of codes are passed, as statements do without them. The later mark goes in first, so
// the order must come from sorting.
test('marks stand in the order in which they are heard', () => {
  const later = makeAnnotation({ ...statement, id: 'b', quote: 'Then', line_number: 4 })
  const first = makeAnnotation({ ...statement, id: 'a', quote: 'I drove' })
  const marks = buildAudioMarks([later, first], 'interview', interview)
  expect(marks.map(({ id }) => id)).toEqual(['statement:a', 'statement:b'])
})

const ill =
  'When my mother was ill I used to drive over every weekend, and honestly it was the long drive home'
/**
 * At most 72 characters are kept. Offset 79 starts the piece at 7, a space, so it opens with
 * "mother". In the last row the only space ends the piece; cutting there would leave nothing, so
 * the broken word stays.
 */
const leads: [text: string, offset: number, before: string][] = [
  [ill, 79, '…mother was ill I used to drive over every weekend, and honestly it was '],
  ['So I  said no.', 6, 'So I '],
  ['So I said no.', 0, ''],
  [`${'a'.repeat(90)} b`, 91, `…${'a'.repeat(71)} `],
]
for (const [text, offset, before] of leads) {
  test(`what leads up to character ${offset} of "${text.slice(0, 12)}…"`, () => {
    expect(contextBefore(text, offset)).toBe(before)
  })
}

// The swatch is found whatever the case of its letters. With no colour at all, the default fill is
// mixed with ink like any unknown one.
test('a marker is the dot of its swatch, or a darker form of any other colour', () => {
  expect(statementMarker('#F3E4C2')).toBe('#b8892f')
  expect(statementMarker('#123456')).toBe('color-mix(in srgb, #123456 65%, var(--ink))')
  expect(statementMarker()).toBe('color-mix(in srgb, #f2d382 65%, var(--ink))')
})
