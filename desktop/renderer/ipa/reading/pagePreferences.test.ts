/*
 * Checks what the reading page remembers, and how it picks its layout, against a plain record in
 * place of localStorage. Tests put raw text into that record, or save through the real functions,
 * and then look at what is read back. Damaged and unknown values get most of the attention, as
 * each has to end in a usable choice.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { changeMarkStyle } from '../../../shared/coding/markPreferences'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeTurn } from '../../../testing/makeTurn'
import {
  hasReadInterview,
  interviewWorked,
  markInterviewRead,
  readLens,
  readNoteKind,
  readNotesPass,
} from './pageChoices'
import { pageMode } from './pageMode'
import { readIpaPagePreferences, saveIpaPagePreferences } from './pagePreferences'

let kept: Record<string, string>
beforeEach(() => {
  // A new record for each test, so nothing stored leaks into the next. The stub looks `kept` up at
  // each call and therefore sees the new one.
  kept = {}
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept[key] ?? null,
    setItem: (key: string, text: string) => {
      kept[key] = text
    },
  })
})

const VIEW = 'kw-ipa-page-view-v1'
/**
 * Repeats the defaults of pagePreferences.ts by hand; a default changed there has to be changed
 * here too.
 */
const usual = {
  ...{ style: 'fill', lastVisible: 'fill', colours: 'statement' },
  ...{ quietReading: true, followVoice: true, quietListening: false },
}

/**
 * `differs` holds only what departs from the usual view. In the first case the style may stay
 * hidden, but 'hidden' is no visible style, so `lastVisible` falls back to 'fill'.
 */
const views: [about: string, stored: string, differs: object][] = [
  [
    'that was hidden twice comes back filled',
    '{"style":"hidden","lastVisible":"hidden"}',
    { style: 'hidden' },
  ],
  ['with a text for a switch has the usual one', '{"quietReading":"false"}', {}],
  ['that is no record is the usual one', 'null', {}],
  ['that is damaged is the usual one', '{', {}],
]
for (const [about, stored, differs] of views) {
  test(`a view ${about}`, () => {
    kept[VIEW] = stored
    expect(readIpaPagePreferences()).toEqual({ ...usual, ...differs })
  })
}

test('a view is found again as it was left', () => {
  // Goes through 'margin' first, so that hiding has a style other than the default to remember.
  const margin = changeMarkStyle(readIpaPagePreferences(), 'margin')
  const hidden = changeMarkStyle(margin, 'hidden')
  saveIpaPagePreferences(hidden)
  expect(readIpaPagePreferences()).toEqual({ ...usual, style: 'hidden', lastVisible: 'margin' })
})

test('names that a choice doesn’t know are the usual ones', () => {
  // Each name is wrong for its own key: 'all', for one, is a pass but not a kind.
  kept['kw-ipa-notes-pass-one'] = 'experiential'
  kept['kw-ipa-note-kind-one'] = 'all'
  kept['kw-ipa-lens-one'] = 'x'
  expect([readNotesPass('one'), readNoteKind('one'), readLens('one')]).toEqual([
    'all',
    'exploratory',
    'annotate',
  ])
})

test('interviews that were read are remembered once, and what is no id is forgotten', () => {
  kept['kw-ipa-read-one'] = '["a", 3, "b"]'
  markInterviewRead('one', 'b')
  // The spaces and the 3 are still there, which shows that nothing was written.
  expect(kept['kw-ipa-read-one']).toBe('["a", 3, "b"]')
  markInterviewRead('one', 'c')
  expect(kept['kw-ipa-read-one']).toBe('["a","b","c"]')
  expect([hasReadInterview('one', 'c'), hasReadInterview('two', 'c')]).toEqual([true, false])
})

test('a saved quotation or a line in a turn counts as work on an interview', () => {
  // One turn without notes and one with a single line, to test annotations and note fields apart.
  const plain = { segments: [makeTurn()] }
  const noted = { segments: [makeTurn({ conceptual_notes: 'Why?' })] }
  const quotation = makeAnnotation({ transcript_id: 'a', in_quote_bank: true })
  expect([
    interviewWorked(plain, [quotation], 'b'),
    interviewWorked(plain, [quotation], 'a'),
    interviewWorked(noted, [], 'a'),
  ]).toEqual([false, true, true])
})

/**
 * At size 1 two margins need 448 + 388 = 836, or 820 when there were two before, so 830 depends on
 * `before`. One margin needs 416 + 200 = 616, and at 0.875 only 364 + 200 = 564, so 600 is enough
 * there.
 */
const widths: [width: number, scale: number, before: 'two' | 'one', mode: string][] = [
  [836, 1, 'one', 'two'],
  [830, 1, 'two', 'two'],
  [830, 1, 'one', 'one'],
  [600, 1, 'one', 'narrow'],
  [600, 0.875, 'one', 'one'],
]
for (const [width, scale, before, mode] of widths) {
  test(`${width} px at size ${scale} after “${before}” are “${mode}”`, () =>
    expect(pageMode(width, scale, before)).toBe(mode))
}
