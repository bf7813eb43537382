/*
 * Covers three steps of showing marked text: cutting it into fragments, finding a query in it and
 * placing margin items. Fragments are compared as short strings of place, marks and states, so a
 * row shows both the cuts and what lies between them.
 */
import { expect, test } from 'vitest'
import { findRanges } from './findRanges'
import { layoutMargin } from './layoutMargin'
import { annotationFragments, type FragmentOptions, type MarkRange } from './passageFragments'

const coded = { id: 'coded', start: 2, end: 5, codeIds: ['home', 'tea'] }
const note = { id: 'note', kind: 'note', start: 4, end: 8 }

/** Each fragment as its place and what lies on it. */
const cut = (ranges: MarkRange[], options?: FragmentOptions) =>
  annotationFragments(10, ranges, options).map((fragment) => {
    const marks = [...fragment.codeIds, ...fragment.noteIds]
    const states = (['pending', 'search', 'currentSearch', 'inspected'] as const).filter(
      (state) => fragment[state],
    )
    return [`${fragment.start}–${fragment.end}`, ...marks, ...states].join(' ')
  })

test('a text is cut wherever a mark begins or ends', () => {
  // The two marks add cuts at 2, 4, 5 and 8 to the ends 0 and 10; both cover only 4 to 5.
  expect(cut([coded, note])).toEqual([
    '0–2',
    '2–4 home tea',
    '4–5 home tea note',
    '5–8 note',
    '8–10',
  ])
  // With length 0 both ends fall on one point, which bounds no fragment.
  expect(annotationFragments(0, [])).toEqual([])
})

test('marks that do not fit the text mark nothing', () => {
  // In turn: empty, not a whole number, past the end, before the start. None of them leaves a cut
  // either.
  const places = [
    [3, 3],
    [2.5, 4],
    [4, 11],
    [-1, 2],
  ] as const
  expect(cut(places.map(([start, end]) => ({ id: 'mark', start, end })))).toEqual(['0–10'])
})

test('chosen words, search hits, a filter and the inspected mark', () => {
  // Chosen words may overhang the text: the cut at −5 is dropped, yet the span still covers 0 to
  // 3.
  expect(cut([], { pending: { start: -5, end: 3 } })).toEqual(['0–3 pending', '3–10'])
  const search = [
    { start: 0, end: 2, current: false },
    { start: 8, end: 10, current: true },
  ]
  expect(cut([coded], { search, filter: 'tea', inspected: 'coded' })).toEqual([
    '0–2 search',
    '2–5 tea inspected',
    '5–8',
    '8–10 search currentSearch',
  ])
  // A filter takes codes away but keeps the passage's id, so the fragment still belongs to it.
  expect(annotationFragments(10, [coded], { filter: 'other' })[1]).toMatchObject({
    assignmentIds: ['coded'],
    codeIds: [],
  })
})

/**
 * Hits don't overlap, so "aa" is found at 0 and 2 but not at 1. The dot is taken literally, and
 * case, the form of an apostrophe, a composed accent or a line break for a blank make no
 * difference.
 */
const searches: [text: string, query: string, found: number[]][] = [
  ['aaaa', 'aa', [0, 2]],
  ['axb a.b', 'a.b', [4]],
  ['Tea – is it? [Laughs] c/d', 'IS IT?', [6]],
  ['[Laughs] c/d', '] C/', [7]],
  ['ÉCOLE', 'école', [0]],
  ['Le cafe\u0301', 'café', [3]],
  ['I don’t know. I\ndon’t.', "i don't", [0, 14]],
  ['tea', '', []],
]
test.each(searches)('"%s" is searched for "%s"', (text, query, found) => {
  expect(findRanges(text, query).map(({ start }) => start)).toEqual(found)
})

test('what stands in a margin gives way downwards, labels before notes', () => {
  const item = (key: string, y: number, rank?: number) => ({ key, y, rank, height: 20 })
  const place = (...items: ReturnType<typeof item>[]) => [...layoutMargin(items).positions]
  // Only 2 pixels apart, the two count as level and rank decides: the label stays at 102 and ends
  // at 122, and the gap of 4 puts the note at 126.
  expect(place(item('note', 100, 1), item('label', 102, 0))).toEqual([
    ['label', 102],
    ['note', 126],
  ])
  // Ten pixels apart, height decides before rank. The upper one ends at 120, which pushes the next
  // from 110 to 124, while the far one has room where it is.
  expect(place(item('low', 110), item('high', 100, 1), item('far', 500))).toEqual([
    ['high', 100],
    ['low', 124],
    ['far', 500],
  ])
  expect([layoutMargin([]).bottom, layoutMargin([item('one', 7)]).bottom]).toEqual([0, 27])
})
