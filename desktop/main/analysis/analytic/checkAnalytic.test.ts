/*
 * Runs checkAnalytic over two tables: states that must be refused, each with its sentence, and
 * states that must pass. Small builders return just the top-level fields a row needs, and the test
 * lays these over a base state. Most rows carry a single fault, so the sentence shows which check
 * caught it; a few carry two to fix the order of checks.
 */
import { expect, test } from 'vitest'
import type { GroundedComparisonRecord } from '../../../shared/analytic/analyticState'
import { newGroundedFinding, newNarrativeFinding } from '../../../shared/analytic/findingsSections'
import {
  makeAccount,
  makeAccountComparison,
  makeAnalyticCategory,
  makeAnalyticState,
  makeEpisode,
  makeGroundedComparison,
} from '../../../testing/makeAnalyticState'
import { checkAnalytic } from './checkAnalytic'

/**
 * Ids follow the position from one, so categories({}, {}) holds '1' and '2'. The given fields are
 * passed on to the maker, which lets a row replace even the id.
 */
const categories = (...fields: object[]) => ({
  categories: fields.map((one, index) => makeAnalyticCategory(`${index + 1}`, one)),
})
/**
 * Category '1' is the only one present, so a comparison that refers to '2' points at something
 * gone.
 */
const compared = (fields: Partial<GroundedComparisonRecord>) => ({
  ...categories({}),
  comparisons: [makeGroundedComparison(fields)],
})
/**
 * Valid as it stands, from '1' to '2'; setting toId to '1' relates the category to itself.
 */
const related = (fields: object) => ({
  ...categories({}, {}),
  relations: [{ id: 'a', fromId: '1', toId: '2', label: 'causes', memo: '', ...fields }],
})
/**
 * The episode id comes from the account id, so account 'two' owns 'two-1'. Rows use this to tell
 * whose episode is cited.
 */
const account = (id: string, fields: object = {}) =>
  makeAccount(id, { episodes: [makeEpisode({ id: `${id}-1` })], ...fields })
/**
 * With no accounts given there are three, so that a comparison of two leaves 'three-1' as an
 * episode outside it. Fields come last and can override the method or the accounts.
 */
const narrative = (fields: object = {}, ...accounts: object[]) => ({
  method: 'narrative',
  accounts: accounts.length ? accounts : [account('one'), account('two'), account('three')],
  ...fields,
})
/**
 * The comparison is between 'one' and 'two' unless a row changes a side.
 */
const accountsCompared = (fields: object) =>
  narrative({ narrativeComparisons: [makeAccountComparison(fields)] })
const section = (fields: object) => ({
  findingsSections: [{ ...newGroundedFinding('a'), ...fields }],
})
/**
 * The unit sits in category '1', which exists, and the method is the one that may hold units.
 * Setting a field to undefined makes it fail as if it were missing.
 */
const units = (fields: object) => ({
  method: 'content_analysis',
  ...categories({}),
  units: {
    passage: { categoryIds: ['1'], summary: '', excluded: false, reviewed: false, ...fields },
  },
})
/**
 * The note has no anchor by default, which is allowed; rows add a segment, quote and range to test
 * one.
 */
const note = (fields: object) => ({
  familiarisation: { dataset: { text: '', observations: [{ id: 'note', text: '', ...fields }] } },
})
/**
 * Places item 1 on the horizontal axis, so x alone decides whether the position is within the map.
 */
const place = (x: number, spacing = 100) => ({ layout: { spacing, positions: { 1: { x, y: 0 } } } })
/**
 * JSON.parse creates "__proto__" as an own key. An object literal with that key would set the
 * prototype instead, and the check would find no key to refuse.
 */
const reserved = (value: unknown) => JSON.parse(`{"__proto__": ${JSON.stringify(value)}}`)

const UNREADABLE = 'The analysis file could not be read. Its contents have been kept.'
const NEED_IDS = 'Analysis items need unique identities.'
const CATEGORY = 'A category contains invalid fields.'
const TAKEN = 'That category name is already in use.'
/**
 * Covers both a prior id that is gone and a category naming itself.
 */
const PRIOR = 'A category this one was revised from is unavailable.'
const COMPARISON = 'A comparison contains invalid fields.'
/**
 * Shared by the compared sides and by the category a comparison is about.
 */
const COMPARED = 'Keep categories used by comparisons. Archive them instead of removing them.'
/**
 * A blank label and a relationship to itself give the same sentence, because one assertion covers
 * both.
 */
const RELATION = 'Name a relationship between two different categories.'
const ACCOUNT = 'A narrative account contains invalid fields.'
const ACCOUNTS = 'Choose two different narrative accounts.'
const SECTION = 'A findings section contains invalid fields.'
const POSITION = 'A quotation position is invalid.'
const UNIT = 'A content unit contains invalid fields.'
const ANCHOR = 'A source note contains an invalid anchor.'

/**
 * Several rows sit right at a limit or fix an order. 10,001 categories is one over the cap, and
 * 20,000.01 is just off the map. Account comparisons under grounded theory also carry accounts,
 * yet the sentence about comparisons must win. In the last row the second category has a missing
 * parent, but the bad name of the first is reported because all fields are checked before any
 * nesting.
 */
const refused: [fault: string, state: object, refusal: string][] = [
  ['another method', { method: 'ipa' }, UNREADABLE],
  ['units under a reserved name', { units: reserved({}) }, UNREADABLE],
  [
    '10,001 categories',
    { categories: Array.from({ length: 10_001 }, (_, id) => makeAnalyticCategory(`${id}`)) },
    NEED_IDS,
  ],
  ['an item with a reserved id', categories({ id: 'constructor' }), NEED_IDS],
  ['a category without a name', categories({ name: ' ' }), CATEGORY],
  ['a code twice in one category', categories({ codeIds: ['sea', 'sea'] }), CATEGORY],
  ['two categories with one name', categories({ name: 'Sea' }, { name: ' sea' }), TAKEN],
  [
    'a category in one that is gone',
    categories({ parentId: '2' }, { parentId: '3' }),
    'Keep the category this one sits within. Archive it instead of removing it.',
  ],
  [
    'a category in itself',
    categories({ parentId: '1' }),
    'Category nesting must not contain a cycle.',
  ],
  ['a category revised from itself', categories({ priorCategoryIds: ['1'] }), PRIOR],
  ['a comparison of an unknown kind', compared({ leftKind: 'code' as never }), COMPARISON],
  [
    'a passage against itself',
    compared({ rightId: 'left', rightKind: 'incident' }),
    'Choose two different incidents or categories.',
  ],
  [
    'a comparison with a category that is gone',
    compared({ leftId: '2', leftKind: 'category' }),
    COMPARED,
  ],
  ['a comparison about a category that is gone', compared({ categoryId: '2' }), COMPARED],
  ['a relationship without a name', related({ label: ' ' }), RELATION],
  ['a category related to itself', related({ toId: '1' }), RELATION],
  ['no space given', { layout: { positions: {} } }, 'The map positions could not be saved.'],
  ['a place off the map', place(20_000.01), 'The map contains an invalid position.'],
  ['an account of no interview', narrative({}, account('one', { transcriptIds: [] })), ACCOUNT],
  [
    'an episode without a name',
    narrative({}, account('one', { episodes: [{ id: 'a', name: '' }] })),
    'An episode contains invalid fields.',
  ],
  [
    'an account revised from one that is gone',
    narrative({}, account('one', { priorAccountIds: ['two'] })),
    'An account this one was revised from is unavailable.',
  ],
  ['an account against itself', accountsCompared({ rightAccountId: 'one' }), ACCOUNTS],
  [
    'a compared account that is gone',
    accountsCompared({ rightAccountId: 'gone' }),
    'Keep accounts used by comparisons. Archive an account instead of removing it.',
  ],
  [
    'an odd mark on an account comparison',
    accountsCompared({ archived: 1 }),
    'An account comparison contains invalid fields.',
  ],
  [
    'an episode of a third account',
    accountsCompared({ episodeIds: ['three-1'] }),
    'Keep the episodes a comparison is about, within the two accounts it compares.',
  ],
  [
    'account comparisons in another study',
    { ...accountsCompared({}), method: 'grounded_theory' },
    'Account comparisons belong to a narrative study.',
  ],
  ['two sections with one id', { findingsSections: [{ id: 'a' }, { id: 'a' }] }, NEED_IDS],
  ['a section without a text', section({ text: undefined }), SECTION],
  ['a quotation before the start', section({ quotationPositions: { passage: -1 } }), POSITION],
  ['a quotation under a reserved name', section({ quotationPositions: reserved(1) }), POSITION],
  ['a section of another method', narrative(section({})), SECTION],
  [
    'a section on an episode that is gone',
    narrative({ findingsSections: [{ ...newNarrativeFinding('a'), episodeIds: ['gone'] }] }),
    'Keep the accounts, episodes and comparisons a findings section draws on. Archive them instead of removing them.',
  ],
  [
    'a section on a category that is gone',
    section({ categoryIds: ['gone'] }),
    'Keep the categories, relationships and comparisons a findings section draws on. Archive them instead of removing them.',
  ],
  ['a unit in a category that is gone', units({ categoryIds: ['2'] }), UNIT],
  ['a unit that is neither in nor out', units({ excluded: undefined }), UNIT],
  ['a note without an id', note({ id: '' }), 'Source notes contain invalid fields.'],
  ['a note on no words', note({ segmentId: 'turn', quote: '', start: 4, end: 4 }), ANCHOR],
  ['a note on no turn', note({ segmentId: '', quote: 'tide', start: 4, end: 8 }), ANCHOR],
  [
    'categories in a narrative study',
    narrative(categories({})),
    'Narrative accounts retain their own organisation.',
  ],
  [
    'accounts in another study',
    { accounts: [account('one')] },
    'Narrative accounts belong to a narrative study.',
  ],
  [
    'units in another study',
    { ...units({}), method: 'grounded_theory' },
    'Content unit review belongs to content analysis.',
  ],
  [
    'relationships in another study',
    { ...related({}), method: 'content_analysis' },
    'Incident comparisons belong to grounded theory.',
  ],
  [
    'a fault in a name before one in a text',
    categories({ name: 1 }, { name: '2', parentId: 'gone' }),
    CATEGORY,
  ],
]

// The first element of a row fills %s in the test's title.
test.each(refused)('%s is refused', (_fault, state, refusal) => {
  // The spread is shallow: a row replaces a whole top-level field of the base state and never
  // merges into it. toThrow with a string accepts any message that contains it.
  expect(() => checkAnalytic({ ...makeAnalyticState({}), ...state })).toThrow(refusal)
})

/**
 * These are the near misses of the refused rows: -20,000 is still on the map, and a quotation
 * position of 0 is still valid. A category may be nested in the one it was revised from. The last
 * row holds a relationship and names no method, so it passes only because the base state is
 * grounded theory.
 */
const allowed: [what: string, state: object][] = [
  [
    'an archived category may share its name',
    categories({ name: 'Sea', archived: true }, { name: 'sea' }),
  ],
  [
    'an empty parent is none',
    categories({ parentId: '' }, { parentId: '1', priorCategoryIds: ['1'] }),
  ],
  [
    'a passage and a category may share an id',
    compared({ leftId: '1', rightId: '1', rightKind: 'category' }),
  ],
  ['the map ends at 20,000', place(-20_000)],
  ['a narrative study in full', accountsCompared({ archived: true, episodeIds: ['two-1'] })],
  [
    'a content analysis in full',
    {
      ...units({ signature: 'v2:' }),
      ...section({ categoryIds: ['1'], quotationPositions: { passage: 0 } }),
      ...note({}),
    },
  ],
  ['fields that nobody knows', { ...related({ unknown: 1 }), unknown: 1 }],
]

test.each(allowed)('%s', (_what, state) => {
  expect(() => checkAnalytic({ ...makeAnalyticState({}), ...state })).not.toThrow()
})
