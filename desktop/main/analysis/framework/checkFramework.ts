import type {
  FrameworkCaseGroup,
  FrameworkCategory,
  FrameworkCell,
  FrameworkComparison,
  FrameworkFinding,
  FrameworkState,
} from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import { plainName } from '../../../shared/plain/sameName'
import type { FamiliarisationJournal } from '../../../shared/studio/methodWorkspace'
import { isRecord } from '../../store/jsonFiles'
import {
  assert,
  distinct,
  fits,
  identified,
  isFilled,
  isFlag,
  isFreeName,
  isKeyed,
  isName,
  isText,
  listOf,
  optional,
} from '../studio/recordChecks'
import { checkLayout, checkNesting, isAnchored } from '../studio/workspaceParts'

const MOST_CATEGORIES = 2000

const isIds = (value: unknown): value is string[] => listOf(distinct())(value)

const hasBasics = fits({
  version: (value): value is 1 => value === 1,
  revision: isText,
  findings: isText,
  categories: (value): value is unknown[] =>
    Array.isArray(value) && value.length <= MOST_CATEGORIES,
  cells: isKeyed,
  familiarisation: isKeyed,
})

/** Refuses the workspace of a framework analysis with the sentence for its first fault. */
export function checkFramework(state: unknown): asserts state is FrameworkState {
  assert(hasBasics(state), 'The framework file could not be read. Its contents have been kept.')
  const { categories, cells, familiarisation } = state
  const { caseGroups, comparisons, findingsSections, layout }: Record<string, unknown> = state
  const isNewId = distinct(isFreeName)
  const checked = categories.map((category) => checkedCategory(category, isNewId))
  checkCategoryLinks(checked)
  checkCaseGroups(caseGroups)
  const categoryIds = new Set(checked.map(({ id }) => id))
  checkChart(cells, categoryIds)
  if (layout !== undefined) {
    checkLayout(layout, isKeyed, {
      layout: 'The tree arrangement could not be saved.',
      position: 'The tree contains an invalid position.',
    })
  }
  checkWritten(comparisons, findingsSections, categoryIds)
  checkJournals(familiarisation)
}

const hasCategoryFields = fits({
  id: isText,
  name: isFilled,
  definition: isText,
  comparison: isText,
  codeIds: isIds,
  archived: optional(isFlag),
})
const hasGuidance = fits({
  parentId: optional(isText),
  inclusion: optional(isText),
  exclusion: optional(isText),
  memo: optional(isText),
})
const hasPriorCategories = fits({ priorCategoryIds: optional(isIds) })

function checkedCategory(category: unknown, isNewId: (id: unknown) => boolean): FrameworkCategory {
  assert(
    hasCategoryFields(category) && isNewId(category.id),
    'A framework category contains invalid fields.',
  )
  assert(hasGuidance(category), 'Invalid category guidance.')
  assert(hasPriorCategories(category), 'Invalid prior categories.')
  return category
}

function checkCategoryLinks(categories: readonly FrameworkCategory[]): void {
  const known = byId(categories)
  const cycle = 'Category nesting must not contain a cycle.'
  for (const category of categories) {
    checkNesting(category, known, { missing: cycle, circular: cycle })
    const areThere = category.priorCategoryIds?.every((id) => id !== category.id && known.has(id))
    assert(areThere ?? true, 'A previous category is unavailable.')
  }
  const isNewName = distinct()
  for (const { name, archived } of categories) {
    const isFree = archived || isNewName(plainName(name))
    assert(isFree, 'That category name is already in this framework.')
  }
}

const hasGroupFields = fits({
  id: isText,
  name: isFilled,
  transcriptIds: isIds,
  archived: optional(isFlag),
})
const hasPassages = fits({ annotationIds: optional(isIds) })

function checkCaseGroups(groups: unknown): void {
  assert(groups === undefined || Array.isArray(groups), 'The case groupings could not be read.')
  const isNewId = distinct(isFreeName)
  const isNewName = distinct()
  const active: FrameworkCaseGroup[] = []
  for (const group of groups ?? []) {
    assert(
      hasGroupFields(group) && isNewId(group.id) && group.transcriptIds.length > 0,
      'A case grouping contains invalid fields.',
    )
    assert(
      hasPassages(group) && group.annotationIds?.length !== 0,
      'Choose the passages for this case.',
    )
    if (group.archived) continue
    assert(isNewName(plainName(group.name)), 'That case name is already in use.')
    assert(
      active.every((other) => standApart(group, other)),
      'An interview can belong to only one active case unless distinct passages are selected.',
    )
    active.push(group)
  }
}

const standApart = (group: FrameworkCaseGroup, other: FrameworkCaseGroup): boolean =>
  !meet(group.transcriptIds, other.transcriptIds) ||
  (group.annotationIds !== undefined &&
    other.annotationIds !== undefined &&
    !meet(group.annotationIds, other.annotationIds))

const meet = (first: readonly string[], second: readonly string[]): boolean =>
  first.some((id) => second.includes(id))

const isCell = fits<FrameworkCell>({
  summary: isText,
  evidenceIds: isIds,
  reviewed: optional(isFlag),
  reviewedSource: optional(isText),
  notes: optional(isText),
  reviewReason: optional(isText),
})

function checkChart(chart: Record<string, unknown>, categoryIds: ReadonlySet<string>): void {
  const rows = Object.values(chart)
  assert(rows.every(isKeyed), 'A chart row could not be read.')
  for (const [categoryId, cell] of rows.flatMap(Object.entries<unknown>)) {
    const isCharted = categoryIds.has(categoryId) && isCell(cell)
    assert(isCharted, 'A chart cell contains invalid fields.')
  }
}

const isComparison = fits<Omit<FrameworkComparison, 'id'>>({
  title: isText,
  memo: isText,
  caseIds: isIds,
  categoryIds: isIds,
})
const isFinding = fits<Omit<FrameworkFinding, 'id'>>({
  title: isText,
  text: isText,
  limitations: isText,
  categoryIds: isIds,
  comparisonIds: isIds,
  evidenceIds: isIds,
  cellLinks: listOf(fits({ caseId: isText, categoryId: isText })),
})

function checkWritten(
  comparisons: unknown = [],
  findings: unknown = [],
  categories: ReadonlySet<string>,
): void {
  assert(areIdentified(comparisons) && areIdentified(findings), 'Invalid analysis sections.')
  const areCategories = (ids: readonly string[]) => ids.every((id) => categories.has(id))
  for (const comparison of comparisons) {
    const isLinked = isComparison(comparison) && areCategories(comparison.categoryIds)
    assert(isLinked, 'Invalid comparison links.')
  }
  const comparisonIds = new Set(comparisons.map(({ id }) => id))
  for (const finding of findings) {
    const isLinked =
      isFinding(finding) &&
      areCategories(finding.categoryIds) &&
      finding.comparisonIds.every((id) => comparisonIds.has(id)) &&
      areCategories(finding.cellLinks.map(({ categoryId }) => categoryId))
    assert(isLinked, 'Invalid finding links.')
  }
}

const areIdentified = identified(isName)

const isJournal = (value: unknown): value is FamiliarisationJournal =>
  isRecord(value) && isText(value.text) && areIdentified(value.observations)

function checkJournals(familiarisation: Record<string, unknown>): void {
  const journals = Object.values(familiarisation)
  assert(journals.every(isJournal), 'The familiarisation notes could not be read.')
  for (const note of journals.flatMap(({ observations }) => observations)) {
    const isNote = isText(note.text) && isAnchored({ ...note })
    assert(isNote, 'A source note contains an invalid anchor.')
  }
}
