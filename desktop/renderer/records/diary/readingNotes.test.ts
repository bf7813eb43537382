/*
 * Checks that reading notes are trimmed, that empty ones are dropped, and that filters narrow what
 * is left. All tests share one set of groups, in which 'bo' has an entry but no words.
 */
import { expect, test } from 'vitest'
import { countNotes, readingNotes, shownNotes } from './readingNotes'
import { NO_FILTERS } from './shownEntries'

const groups = readingNotes(
  {
    dataset: { text: ' Kettles. ', observations: [] },
    ruth: {
      text: 'She laughs.',
      observations: [
        { id: 'one', text: '', quote: ' the tide ' },
        { id: 'two', text: ' ' },
      ],
    },
    bo: { text: '', observations: [{ id: 'three', text: '' }] },
  },
  (id) => `${id}’s interview`,
)

test('only what holds words is listed', () => {
  expect(groups).toEqual([
    { transcriptId: '', title: 'Whole study', text: 'Kettles.', notes: [] },
    {
      ...{ transcriptId: 'ruth', title: 'ruth’s interview', text: 'She laughs.' },
      notes: [{ id: 'one', quote: 'the tide', text: '' }],
    },
  ])
  // Two texts and one quotation; the text of a group counts as a note.
  expect(countNotes(groups)).toBe(3)
})

/**
 * A search in the notes empties the text that doesn't match, while one that matches the title
 * keeps the whole group. Case and outer spaces don't matter.
 */
const searches: [filters: object, shown: string[]][] = [
  [{ interview: 'general' }, ['Whole study: Kettles.']],
  [{ interview: 'bo' }, []],
  [{ search: ' TIDE' }, ['ruth’s interview: the tide']],
  [{ search: 'ruth' }, ['ruth’s interview: She laughs. the tide']],
]
for (const [filters, shown] of searches) {
  test(`reading notes found by ${JSON.stringify(filters)}`, () => {
    const found = shownNotes(groups, { ...NO_FILTERS, ...filters })
    const words = found.map(({ title, text, notes }) => {
      const said = [text, ...notes.map(({ quote }) => quote)].filter(Boolean)
      return `${title}: ${said.join(' ')}`
    })
    expect(words).toEqual(shown)
  })
}
