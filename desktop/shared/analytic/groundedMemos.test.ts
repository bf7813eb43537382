/*
 * Runs the memo library over one small study: its rows are listed, labelled and filtered, and
 * memos are written back to their items. The tests share `state` and the `memos` built from it, so
 * a changed fixture shifts the expectations of several tests at once. Each written result is
 * compared with the original `state`, which therefore has to stay unmodified.
 */
import { expect, test } from 'vitest'
import { makeAnalyticState } from '../../testing/makeAnalyticState'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { newAnalyticCategory } from './analyticCategories'
import { filterGroundedMemos, type MemoFilter } from './filterGroundedMemos'
import { groundedMemos, memoContextLabel } from './groundedMemos'
import { writeGroundedMemo } from './writeGroundedMemo'

const home = {
  ...newAnalyticCategory('home', 'Home'),
  codeIds: ['rent'],
  evidenceIds: ['e1', 'e2'],
}
const work = { ...newAnalyticCategory('work', 'Work'), evidenceIds: ['e2'], archived: true }
/**
 * The blank title makes both comparisons show their two sides instead, as in "Ann / Home".
 */
const comparison = { id: 'c1', categoryId: 'home', memo: '', question: 'Why?', title: ' ' }
/**
 * The id "gone" belongs to no item. It stands once for an extract and once for a category, so both
 * "Unavailable" titles appear.
 */
const state = makeAnalyticState({
  categories: [home, work],
  comparisons: [
    { ...comparison, leftId: 'e1', rightId: 'home', rightKind: 'category' },
    { ...comparison, id: 'c2', categoryId: '', question: ' ', leftId: 'gone', rightId: 'e2' },
  ],
  relations: [{ id: 'r1', fromId: 'home', toId: 'gone', label: 'costs', memo: 'Dear.' }],
})
const extracts = [
  makeAnnotation({ id: 'e1', transcript_title: 'Ann', quote: 'The LANDLORD came.' }),
  makeAnnotation({ id: 'e2' }),
]
const memos = groundedMemos(state, extracts, [{ id: 'rent', name: 'Paying rent' }], [])

test('the library holds every memo with what it leads to', () => {
  // Duplicates are dropped here: c1 gathers e1 from its left side and e1, e2 through the category
  // home, which leaves e1, e2. Home is also both a side and the category of c1, yet is listed
  // once.
  expect(memos.map((memo) => [memo.key, memo.title, memo.categoryIds, memo.evidenceIds])).toEqual([
    ['comparison:c1', 'Ann / Home', ['home'], ['e1', 'e2']],
    ['comparison:c2', 'Unavailable incident / Unavailable incident', [], ['gone', 'e2']],
    ['category:home', 'Home', ['home'], ['e1', 'e2']],
    ['category:work', 'Work', ['work'], ['e2']],
    ['relationship:r1', 'Home / costs / Unavailable category', ['home', 'gone'], ['e1', 'e2']],
    ['sampling', 'Theoretical sampling', [], []],
  ])
  expect(memos.map((memo) => memoContextLabel(memo, state))).toEqual([
    'Incident and category comparison',
    'Incident comparison',
    'Category memo',
    'Category memo',
    'Relationship memo',
    'Theoretical sampling',
  ])
  expect(groundedMemos({ ...state, method: 'narrative' }, extracts, [], [])).toEqual([])
})

const everything: MemoFilter = {
  search: '',
  kind: 'all',
  categoryId: '',
  writing: 'all',
  archived: false,
}
/**
 * c1 has no memo text but counts as written because of its question "Why?", while the question of
 * c2 is a single space and counts as blank. Work is archived, so it is missing from the blank
 * memos and comes up only when archived ones are asked for.
 */
const filters: [rule: string, filter: Partial<MemoFilter>, keys: string[]][] = [
  [
    'search reaches linked passages',
    { search: ' Landlord ' },
    ['comparison:c1', 'category:home', 'relationship:r1'],
  ],
  ['search reaches codes', { search: 'PAYING', kind: 'category' }, ['category:home']],
  ['written', { writing: 'written' }, ['comparison:c1', 'relationship:r1']],
  ['blank', { writing: 'blank' }, ['comparison:c2', 'category:home', 'sampling']],
  ['by category', { categoryId: 'home', kind: 'comparison' }, ['comparison:c1']],
  ['archived alone', { archived: true }, ['category:work']],
]
for (const [rule, filter, keys] of filters) {
  test(`filtering memos: ${rule}`, () => {
    const found = filterGroundedMemos(memos, { ...everything, ...filter })
    expect(found.map((memo) => memo.key)).toEqual(keys)
  })
}

test('writing goes back to the item it belongs to', () => {
  // Each write starts from the result of the one before, so a write that lost an earlier memo
  // would show. The comparison keeps its question because none was passed.
  const written = ['sampling', 'category:work', 'relationship:r1', 'comparison:c1'].reduce(
    (now, key) => writeGroundedMemo(now, key, { text: key }),
    state,
  )
  expect(written).toStrictEqual({
    ...state,
    sampling: 'sampling',
    categories: [home, { ...work, memo: 'category:work' }],
    relations: [{ ...state.relations[0], memo: 'relationship:r1' }],
    comparisons: [{ ...state.comparisons[0], memo: 'comparison:c1' }, state.comparisons[1]],
  })
  const asked = writeGroundedMemo(state, 'comparison:c1', { question: 'When?' })
  expect(asked.comparisons[0]).toMatchObject({ memo: '', question: 'When?' })
})

/**
 * The first case would break two rules, as sampling has no question either. Its sentence shows
 * that the method is checked first.
 */
const refusals: [key: string, method: 'narrative' | 'grounded_theory', sentence: string][] = [
  ['sampling', 'narrative', 'Memos belong to a grounded theory study.'],
  ['category:home', 'grounded_theory', 'This memo has no comparison question.'],
  [
    'comparison:gone',
    'grounded_theory',
    'This memo’s original item is no longer available. Your other writing has been kept.',
  ],
]
for (const [key, method, sentence] of refusals) {
  test(sentence, () => {
    expect(() => writeGroundedMemo({ ...state, method }, key, { question: 'Why?' })).toThrow(
      sentence,
    )
  })
}
