import { expect, test } from 'vitest'
import { makeAnalyticState } from '../../testing/makeAnalyticState'
import { newAnalyticCategory } from './analyticCategories'
import type { AnalyticCategory, ContentUnitDecision } from './analyticState'
import { contentCountedUnits, contentCounts, contentCoverage } from './contentCounts'
import { contentFrameRows } from './contentFrameRows'
import {
  changeContentCategory,
  changeContentUnit,
  contentUnitPlacement,
  contentUnitStatus,
  EMPTY_CONTENT_UNIT,
  reviseContentCategory,
} from './contentUnits'

const unit = (fields: Partial<ContentUnitDecision>): ContentUnitDecision => ({
  ...EMPTY_CONTENT_UNIT,
  ...fields,
})
const reviewed = (...categoryIds: string[]) =>
  unit({ categoryIds, reviewed: true, signature: 'seen' })

const home = { ...newAnalyticCategory('home', 'Home'), codeIds: ['rent', 'move'] }
const work = newAnalyticCategory('work', 'Work')
const old = { ...newAnalyticCategory('old', 'Old'), archived: true }
const state = makeAnalyticState({
  method: 'content_analysis',
  categories: [home, work, old],
  units: {
    u1: reviewed('home', 'work'),
    u2: reviewed('work'),
    u3: unit({ categoryIds: ['home'], signature: 'seen' }),
    u4: { ...reviewed('home'), excluded: true },
    u5: reviewed('old'),
  },
})

const statuses: [status: string, decision: Partial<ContentUnitDecision> | undefined][] = [
  ['Not started', undefined],
  ['Not started', { summary: ' ' }],
  ['In progress', { excluded: true }],
  ['In progress', { categoryIds: ['home'] }],
  ['Needs another look', { signature: 'seen' }],
  ['Reviewed', { reviewed: true, signature: 'seen' }],
]
for (const [status, decision] of statuses) {
  test(`a unit with ${JSON.stringify(decision)} reads "${status}"`, () => {
    expect(contentUnitStatus(decision && unit(decision))).toBe(status)
  })
}

test('an edited unit needs another look', () => {
  const { units } = changeContentUnit(state, 'u1', { summary: 'Rent went up.' })
  expect(units.u1).toEqual({
    ...reviewed('home', 'work'),
    summary: 'Rent went up.',
    reviewed: false,
  })
  expect(changeContentUnit(state, 'new', { excluded: true }).units.new).toEqual(
    unit({ excluded: true }),
  )
})

const stillReviewed = ({ units }: typeof state) =>
  Object.keys(units).filter((id) => units[id]?.reviewed)

const patches: [patch: Partial<AnalyticCategory>, reviewed: string[]][] = [
  [{ inclusion: 'Paid work' }, ['u4', 'u5']],
  [{ archived: true }, ['u4', 'u5']],
  [{ memo: 'Thin.' }, ['u1', 'u2', 'u4', 'u5']],
  [{ name: 'Work ', definition: ' ', archived: false }, ['u1', 'u2', 'u4', 'u5']],
]
for (const [patch, ids] of patches) {
  test(`after ${JSON.stringify(patch)} for a category, ${ids} stay reviewed`, () => {
    const changed = changeContentCategory(state, 'work', () => patch)
    expect(changed.categories[1]).toEqual({ ...work, ...patch })
    expect(stillReviewed(changed)).toEqual(ids)
  })
}

test('revising a category opens its units and leaves them where they are', () => {
  const revised = reviseContentCategory(state, ['home'], newAnalyticCategory('new', 'Housing'))
  expect(stillReviewed(revised)).toEqual(['u2', 'u5'])
  expect(revised.units.u1?.categoryIds).toEqual(['home', 'work'])
  expect(revised.categories.at(-1)?.priorCategoryIds).toEqual(['home'])
})

test('a placement says why a passage stands where it does', () => {
  const placement = (decision: Partial<ContentUnitDecision> | undefined) =>
    contentUnitPlacement(state, decision && unit(decision), ['move', 'rent'], (id) => `“${id}”`)
  expect(placement({ categoryIds: ['old', 'gone', 'home'] })).toBe(
    'Old: assigned directly · Home: placed by “rent”, “move”',
  )
  expect(placement({ categoryIds: ['gone'] })).toBe('Not assigned to a category yet')
  expect(placement(undefined)).toBe('Not assigned to a category yet')
  expect(placement({ excluded: true })).toBe('Set aside, outside the scope of this analysis')
})

test('counts hold reviewed, included units in categories that are in use', () => {
  const counts = contentCounts(state).map(({ category, count }) => [category.name, count])
  expect(counts).toEqual([
    ['Home', 1],
    ['Work', 2],
  ])
  expect(contentCountedUnits(state)).toBe(3)
})

test('coverage shows each interview’s units, and where one needs another look', () => {
  const interviews: Record<string, string> = { u1: 'a', u2: 'b', u3: 'a', u4: 'a' }
  const coverage = contentCoverage(state, (id) => interviews[id])
  expect([...coverage].map(([id, cells]) => [id, Object.fromEntries(cells)])).toEqual([
    [
      'a',
      {
        home: { units: 2, counted: 1, attention: true },
        work: { units: 1, counted: 1, attention: false },
      },
    ],
    ['b', { work: { units: 1, counted: 1, attention: false } }],
  ])
})

test('the coding frame is a tree of the categories in use, down to depth 20', () => {
  const chain = Array.from({ length: 22 }, (_, depth) => ({
    ...newAnalyticCategory(`c${depth}`, ''),
    parentId: depth ? `c${depth - 1}` : 'old',
  }))
  const rows = contentFrameRows({ categories: [...chain.toReversed(), old, work] })
  expect(rows.map(({ category, depth }) => `${category.id} ${depth}`)).toEqual([
    ...Array.from({ length: 21 }, (_, depth) => `c${depth} ${depth}`),
    'work 0',
  ])
})
