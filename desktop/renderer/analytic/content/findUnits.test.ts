/*
 * Builds one list of units from passages and decisions, then runs a table of searches over it.
 * Each passage or decision is named after the case it stands for, and results are compared as ids
 * joined in order, so the order is tested too.
 */
import { expect, test } from 'vitest'
import type { ContentUnitDecision } from '../../../shared/analytic/analyticState'
import { EMPTY_CONTENT_UNIT } from '../../../shared/analytic/contentUnits'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { contentUnits, findUnits, type UnitSearch } from './findUnits'

const passage = (id: string, transcript_id: string, quote: string, code = '') =>
  makeAnnotation({ id, transcript_id, transcript_title: transcript_id, quote, code_ids: [code] })
const decided = (fields: Partial<ContentUnitDecision>) => ({ ...EMPTY_CONTENT_UNIT, ...fields })

/**
 * Three ids never show up: "mute" has no words, "uncoded" no decision, and "undone" only an empty
 * decision. "kept" has no code either, but stays because it stands in a category. "gone" has a
 * decision without a passage and so comes last.
 */
const units = contentUnits(
  [
    passage('new', 'Ann', 'We left.', 'sea'),
    passage('mute', 'Ann', ''),
    passage('begun', 'Ann', 'Nobody asked.'),
    passage('done', 'Ben', 'The tea was cold.'),
    passage('reopened', 'Ben', 'Then the sea came.'),
    passage('aside', 'Ben', 'Is this on?'),
    ...['uncoded', 'undone', 'kept'].map((id) => makeAnnotation({ id, quote: 'Well.' })),
  ],
  {
    gone: decided({ categoryIds: ['home'], summary: 'About ANN' }),
    done: decided({ categoryIds: ['home'], reviewed: true, signature: 'seen' }),
    begun: decided({ summary: 'Silence' }),
    reopened: decided({ categoryIds: ['home', 'away'], signature: 'seen' }),
    aside: decided({ excluded: true }),
    undone: decided({}),
    kept: decided({ categoryIds: ['kept'] }),
  },
)

/**
 * A row names only the fields it asks about. For "ann", the first two are found by the interview's
 * title and "gone" by its summary. For " the SEA", "new" is found by the name of its code and
 * "reopened" by its quote.
 */
const searches: [question: string, search: Partial<UnitSearch>, found: string][] = [
  [
    'everything: passages first, then what has lost its own',
    {},
    'new begun done reopened aside kept gone',
  ],
  ['without a code, if they stand in a category', { words: 'well' }, 'kept'],
  ['in a category', { categoryId: 'home' }, 'done reopened gone'],
  ['said in an interview', { transcriptId: 'Ben' }, 'done reopened aside'],
  ['in a category, of an interview', { categoryId: 'away', transcriptId: 'Ann' }, ''],
  ['never looked at', { status: 'Not started' }, 'new'],
  ['begun', { status: 'In progress' }, 'begun aside kept gone'],
  ['changed since its review', { status: 'Needs another look' }, 'reopened'],
  ['reviewed', { status: 'Reviewed' }, 'done'],
  ['set aside', { status: 'Set aside' }, 'aside'],
  ['without its passage', { status: 'Source unavailable' }, 'gone'],
  ['by what was said or coded', { words: ' the SEA' }, 'new reopened'],
  ['by who said it or what was noted', { words: 'ann' }, 'new begun gone'],
]
for (const [question, search, found] of searches) {
  test(`finds units ${question}`, () => {
    // Fields a row leaves out get values that exclude nothing.
    const asked = { categoryId: '', transcriptId: '', status: 'All units', words: '', ...search }
    const ids = findUnits(units, asked as UnitSearch, (id) => (id === 'sea' ? 'By the sea' : ''))
    expect(ids.map(({ id }) => id).join(' ')).toBe(found)
  })
}
