/*
 * Validates an analytic workspace of unknown shape and narrows its type, throwing at the first
 * fault. The broad shape and the item ids come first, since later steps index and loop over them.
 * Categories and accounts are then turned into maps by id, against which comparisons, relations,
 * findings sections and units are checked. Last, checkMethod tests that the filled parts suit the
 * method. The order decides which sentence is given when a state has several faults.
 */
import type {
  AnalyticCategory,
  AnalyticMethod,
  AnalyticState,
  ComparisonKind,
} from '../../../shared/analytic/analyticState'
import { comparisonItems } from '../../../shared/analytic/groundedComparisons'
import { hasAnalyticWorkspace } from '../../../shared/analytic/hasAnalyticWorkspace'
import { byId } from '../../../shared/plain/byId'
import { has } from '../../../shared/plain/has'
import { plainName } from '../../../shared/plain/sameName'
import { VALID_METHOD_TYPES } from '../../../shared/study/methodTypes'
import {
  assert,
  distinct,
  fits,
  identified,
  isByFreeName,
  isFilled,
  isFlag,
  isFreeName,
  isFreeNames,
  isText,
  optional,
} from '../studio/recordChecks'
import { checkLayout, checkNesting, isAnchored } from '../studio/workspaceParts'
import { checkAccountComparison, checkedAccounts } from './checkAccounts'
import { checkFindingsSection } from './checkFindingsSection'

/**
 * The limit is inclusive and holds for each list by itself: 10,000 categories pass and 10,001 are
 * refused.
 */
const MOST_ITEMS = 10_000
const NEED_IDS = 'Analysis items need unique identities.'

const isItems = (value: unknown): value is { id: string }[] =>
  identified(isFreeName)(value) && value.length <= MOST_ITEMS

const hasBasics = fits({
  version: (value): value is 1 => value === 1,
  revision: isText,
  // Being a known method type is not enough; the method must also have an analytic workspace. The
  // first test narrows the value for the second.
  method: (value): value is AnalyticMethod =>
    has(VALID_METHOD_TYPES, value) && hasAnalyticWorkspace(value),
  sampling: isText,
  findings: isText,
  orientation: fits({ approach: isText, unit: isText, context: isText }),
  familiarisation: isByFreeName,
  units: isByFreeName,
})
/**
 * Kept apart from hasBasics so that bad ids get their own sentence. Only the identity of each item
 * is established here; its other fields are checked later.
 */
const hasItems = fits({
  categories: isItems,
  comparisons: isItems,
  relations: isItems,
  accounts: isItems,
  narrativeComparisons: optional(isItems),
})

/** Refuses the workspace that three methods share with the sentence for its first fault. */
export function checkAnalytic(state: unknown): asserts state is AnalyticState {
  assert(hasBasics(state), 'The analysis file could not be read. Its contents have been kept.')
  assert(hasItems(state), NEED_IDS)
  const { method, comparisons, relations, narrativeComparisons = [], units } = state
  // Reading these two as unknown keeps them from being used before their own checks below. A file
  // without findings sections counts as having none.
  const { layout, findingsSections = [] }: Record<string, unknown> = state
  const categories = checkedCategories(state.categories)
  for (const comparison of comparisons) checkComparison(comparison, categories)
  for (const relation of relations) checkRelation(relation, categories)
  // Only a missing layout skips the check.
  if (layout !== undefined) {
    checkLayout(layout, isByFreeName, {
      layout: 'The map positions could not be saved.',
      position: 'The map contains an invalid position.',
    })
  }
  const accounts = checkedAccounts(state.accounts)
  for (const comparison of narrativeComparisons) checkAccountComparison(comparison, accounts)
  const isNarrative = method === 'narrative'
  // Accounts and their comparisons have been checked by now, and this comes before checkMethod. A
  // grounded theory state with both is therefore refused for its comparisons, not for its
  // accounts.
  assert(
    isNarrative || narrativeComparisons.length === 0,
    'Account comparisons belong to a narrative study.',
  )
  assert(isItems(findingsSections), NEED_IDS)
  const episodes = byId([...accounts.values()].flatMap((account) => account.episodes))
  // A section may draw only on the parts its method has. The key comparisonIds means account
  // comparisons in a narrative study and grounded comparisons otherwise.
  const sources: Record<string, Known> = isNarrative
    ? { accountIds: accounts, episodeIds: episodes, comparisonIds: byId(narrativeComparisons) }
    : { categoryIds: categories, relationIds: byId(relations), comparisonIds: byId(comparisons) }
  for (const section of findingsSections) checkFindingsSection(section, sources, isNarrative)
  for (const unit of Object.values(units)) {
    // Archived categories are in the map as well, so archiving a category does not invalidate the
    // units in it.
    const isDecided = isUnit(unit) && unit.categoryIds.every((id) => categories.has(id))
    assert(isDecided, 'A content unit contains invalid fields.')
  }
  for (const journal of Object.values(state.familiarisation)) checkJournal(journal)
  checkMethod(state)
}

const hasCategoryFields = fits({
  id: isText,
  name: isFilled,
  definition: isText,
  inclusion: isText,
  exclusion: isText,
  properties: isText,
  dimensions: isText,
  memo: isText,
  writing: isText,
  codeIds: isFreeNames,
  evidenceIds: isFreeNames,
  archived: optional(isFlag),
  parentId: optional(isText),
  priorCategoryIds: optional(isFreeNames),
})

type Known<Item = unknown> = ReadonlyMap<string, Item>

function checkedCategories(items: readonly unknown[]): Known<AnalyticCategory> {
  // Every category passes its field check before names or links are compared, so a malformed later
  // category is reported ahead of a duplicate name earlier in the list.
  const categories = items.map((category) => {
    assert(hasCategoryFields(category), 'A category contains invalid fields.')
    return category
  })
  const isNewName = distinct()
  for (const { name, archived } of categories) {
    // An archived category short-circuits, so its name is never recorded as taken: an archived
    // "Sea" leaves "sea" free. Two current ones named "Sea" and " sea" clash, since plainName
    // makes them equal.
    const isFree = archived || isNewName(plainName(name))
    assert(isFree, 'That category name is already in use.')
  }
  // Nesting and prior ids need the full map, because a category may refer to one further down the
  // list.
  const known = byId(categories)
  for (const category of categories) {
    checkNesting(category, known, {
      missing: 'Keep the category this one sits within. Archive it instead of removing it.',
      circular: 'Category nesting must not contain a cycle.',
    })
    // An absent list gives undefined, which the next line takes as true; an empty list passes as
    // well.
    const areThere = category.priorCategoryIds?.every((id) => id !== category.id && known.has(id))
    assert(areThere ?? true, 'A category this one was revised from is unavailable.')
  }
  return known
}

const isKind = (value: unknown): value is ComparisonKind => has(['incident', 'category'], value)

const hasComparisonFields = fits({
  leftId: isFreeName,
  rightId: isFreeName,
  leftKind: optional(isKind),
  rightKind: optional(isKind),
  categoryId: isText,
  memo: isText,
  question: isText,
  title: optional(isText),
  archived: optional(isFlag),
  transcriptIds: optional(isFreeNames),
})

function checkComparison(comparison: unknown, categories: Known): void {
  assert(hasComparisonFields(comparison), 'A comparison contains invalid fields.')
  const [left, right] = comparisonItems(comparison)
  // Identity is the kind together with the id, so passage '1' and category '1' are two different
  // items.
  const areTwo = left.kind !== right.kind || left.id !== right.id
  assert(areTwo, 'Choose two different incidents or categories.')
  // Only categories can be looked up here; an incident's id is accepted without a lookup. An empty
  // categoryId means the comparison is about no category.
  const areThere =
    [left, right].every(({ kind, id }) => kind === 'incident' || categories.has(id)) &&
    (!comparison.categoryId || categories.has(comparison.categoryId))
  assert(areThere, 'Keep categories used by comparisons. Archive them instead of removing them.')
}

const hasRelationFields = fits({ fromId: isText, toId: isText, label: isFilled, memo: isText })

function checkRelation(relation: unknown, categories: Known): void {
  // The field check must come first, as the id lookups rely on it. Both ends must exist, and may
  // be archived.
  const isNamed =
    hasRelationFields(relation) &&
    relation.fromId !== relation.toId &&
    categories.has(relation.fromId) &&
    categories.has(relation.toId)
  assert(isNamed, 'Name a relationship between two different categories.')
}

const isUnit = fits({
  categoryIds: isFreeNames,
  summary: isText,
  excluded: isFlag,
  reviewed: isFlag,
  signature: optional(isText),
  fallen: optional(isFlag),
})

const isJournal = fits({ text: isText, observations: identified(isFreeName) })

function checkJournal(journal: unknown): void {
  assert(isJournal(journal), 'Source notes contain invalid fields.')
  // Only the ids of the notes are established so far, hence the cast to records of unknown values.
  for (const note of journal.observations as Record<string, unknown>[]) {
    // A note may have no anchor, but one on a turn needs words: an empty quote from 4 to 4 is
    // refused.
    const isNote = isText(note.text) && isAnchored(note, isFreeName)
    assert(isNote, 'A source note contains an invalid anchor.')
  }
}

type Parts = Record<'categories' | 'comparisons' | 'relations' | 'accounts', readonly unknown[]>

/** Each method fills other parts of the workspace, and the rest stays empty. */
function checkMethod(state: Parts & Pick<AnalyticState, 'method'> & { units: object }): void {
  const { method, categories, comparisons, relations, accounts } = state
  // Comparisons and relations are counted together because they stand or fall together: one
  // relation and no comparisons gives 1, which only grounded theory may have.
  const compared = comparisons.length + relations.length
  const units = Object.keys(state.units).length
  // The counts cannot be negative, so a sum of zero means that each part is empty.
  assert(
    method !== 'narrative' || categories.length + compared + units === 0,
    'Narrative accounts retain their own organisation.',
  )
  assert(
    method === 'narrative' || accounts.length === 0,
    'Narrative accounts belong to a narrative study.',
  )
  // Only the number of units matters here; a content analysis without any passes too.
  assert(
    method === 'content_analysis' || units === 0,
    'Content unit review belongs to content analysis.',
  )
  assert(
    method === 'grounded_theory' || compared === 0,
    'Incident comparisons belong to grounded theory.',
  )
}
