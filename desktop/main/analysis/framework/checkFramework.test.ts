import { expect, test } from 'vitest'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import {
  makeFrameworkCategory,
  makeFrameworkComparison,
  makeFrameworkFinding,
  makeFrameworkState,
} from '../../../testing/makeFrameworkState'
import { checkFramework } from './checkFramework'

const category = (fields: object) => ({ categories: [makeFrameworkCategory(fields)] })
const pair = (first: Partial<FrameworkCategory>, second: Partial<FrameworkCategory>) => ({
  categories: [
    { id: 'first', name: 'First', ...first },
    { id: 'second', name: 'Second', ...second },
  ].map(makeFrameworkCategory),
})
const groups = (...fields: object[]) => ({
  caseGroups: fields.map((group, index) => ({
    id: `group-${index}`,
    name: `Case ${index}`,
    transcriptIds: ['Ann'],
    ...group,
  })),
})
const cell = (fields: object, categoryId = 'category') => ({
  ...category({}),
  cells: { Ann: { [categoryId]: { summary: '', evidenceIds: [], ...fields } } },
})
const comparison = (fields: object = {}) => ({
  comparisons: [makeFrameworkComparison(fields)],
})
const finding = (fields: object = {}) => ({
  findingsSections: [makeFrameworkFinding(fields)],
})
const note = (fields: object) => ({
  familiarisation: { dataset: { text: '', observations: [{ id: 'note', text: '', ...fields }] } },
})
const anchor = { segmentId: 'turn', quote: 'tide', start: 4, end: 8 }
const layout = (spacing: unknown, positions: unknown = {}) => ({ layout: { spacing, positions } })

const UNREADABLE = 'The framework file could not be read. Its contents have been kept.'
const CATEGORY = 'A framework category contains invalid fields.'
const CYCLE = 'Category nesting must not contain a cycle.'
const CASE = 'A case grouping contains invalid fields.'
const SHARED =
  'An interview can belong to only one active case unless distinct passages are selected.'
const CELL = 'A chart cell contains invalid fields.'
const FINDING = 'Invalid finding links.'

const refused: [fault: string, state: object, refusal: string][] = [
  ['2001 categories', { categories: Array(2001).fill({}) }, UNREADABLE],
  ['a chart that is a list', { cells: [] }, UNREADABLE],
  ['a category under a reserved id', category({ id: 'constructor' }), CATEGORY],
  ['two categories with one id', pair({ id: 'first' }, { id: 'first' }), CATEGORY],
  ['a code twice', category({ codeIds: ['sea', 'sea'] }), CATEGORY],
  ['a memo that is no text', category({ memo: null }), 'Invalid category guidance.'],
  [
    'prior categories that are no list',
    category({ priorCategoryIds: '' }),
    'Invalid prior categories.',
  ],
  ['a category in one that is gone', category({ parentId: 'gone' }), CYCLE],
  ['two categories in each other', pair({ parentId: 'second' }, { parentId: 'first' }), CYCLE],
  [
    'a category revised from itself',
    category({ priorCategoryIds: ['category'] }),
    'A previous category is unavailable.',
  ],
  [
    'a name in other letters',
    pair({ name: 'Sea' }, { name: ' SEA ' }),
    'That category name is already in this framework.',
  ],
  ['groupings that are no list', { caseGroups: {} }, 'The case groupings could not be read.'],
  ['a case without interviews', groups({ transcriptIds: [] }), CASE],
  ['a case of no passages', groups({ annotationIds: [] }), 'Choose the passages for this case.'],
  [
    'two cases with one name',
    groups({ name: 'A' }, { name: 'a', transcriptIds: ['Zoe'] }),
    'That case name is already in use.',
  ],
  ['an interview in two cases', groups({}, {}), SHARED],
  ['an interview in a case and in part in another', groups({}, { annotationIds: ['a'] }), SHARED],
  [
    'a passage in two cases',
    groups({ annotationIds: ['a', 'b'] }, { annotationIds: ['b'] }),
    SHARED,
  ],
  ['a chart row that is a list', { cells: { Ann: [] } }, 'A chart row could not be read.'],
  ['a cell of no category', cell({}, 'gone'), CELL],
  ['a cell with a mark that is no flag', cell({ reviewed: 'yes' }), CELL],
  ['too much space', layout(100.5), 'The tree arrangement could not be saved.'],
  [
    'a place off the tree',
    layout(1, { a: { x: -20_001, y: 0 } }),
    'The tree contains an invalid position.',
  ],
  ['a comparison without an id', comparison({ id: '' }), 'Invalid analysis sections.'],
  [
    'a comparison of no category',
    comparison({ categoryIds: ['gone'] }),
    'Invalid comparison links.',
  ],
  ['a finding from no comparison', finding({ comparisonIds: ['gone'] }), FINDING],
  [
    'a finding from no cell',
    finding({ cellLinks: [{ caseId: 'Ann', categoryId: 'gone' }] }),
    FINDING,
  ],
  [
    'a journal without notes',
    { familiarisation: { Ann: { text: '' } } },
    'The familiarisation notes could not be read.',
  ],
  ['a note on no words', note({ ...anchor, end: 4 }), 'A source note contains an invalid anchor.'],
  [
    'a fault in a category before one in the chart',
    { ...category({ name: ' ' }), cells: { Ann: [] } },
    CATEGORY,
  ],
]

test.each(refused)('%s is refused', (_fault, state, refusal) => {
  expect(() => checkFramework({ ...makeFrameworkState(), ...state })).toThrow(refusal)
})

const allowed: [rule: string, state: object][] = [
  [
    '2000 categories',
    {
      categories: Array.from({ length: 2000 }, (_, index) =>
        makeFrameworkCategory({ id: `${index}`, name: `${index}` }),
      ),
    },
  ],
  [
    'an archived category with the same name',
    pair({ name: 'Sea', archived: true }, { name: 'sea', parentId: 'first' }),
  ],
  [
    'an interview whose passages are parted',
    groups({ annotationIds: ['a'] }, { annotationIds: ['b'] }),
  ],
  ['archived cases that overlap', groups({}, { archived: true, name: 'Case 0' })],
  ['a place at the edge of the tree', layout(100, { 'code:a': { x: -20_000, y: 20_000 } })],
  [
    'notes with and without their words',
    { ...note(anchor), ...comparison(), ...finding({ comparisonIds: ['comparison'] }) },
  ],
]

test.each(allowed)('%s passes', (_rule, state) => {
  expect(() => checkFramework({ ...makeFrameworkState(), ...state })).not.toThrow()
})
