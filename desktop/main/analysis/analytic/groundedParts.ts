/*
 * Builds the export sections of a grounded analysis: categories, current comparisons,
 * relationships and the sampling memo, in that order. `groundedParts` passes on what the smaller
 * generators yield, and leaves out relationships and memo when there are none. Categories are
 * looked up by id, with a fallback name for those that are gone.
 */
import type { GroundedComparisonRecord } from '../../../shared/analytic/analyticState'
import { comparisonItems, comparisonType } from '../../../shared/analytic/groundedComparisons'
import type { AnalysisSection, LabelledText } from '../../../shared/export/documentPayloads'
import { byId } from '../../../shared/plain/byId'
import { namesOf } from '../studio/namesOf'
import { type AnalyticDocument, interviewTitles, section } from './analyticDocument'
import { categorySections, dimensionsOf } from './categorySections'

const MISSING = 'Unavailable category'

export function* groundedParts(document: AnalyticDocument): Generator<AnalysisSection> {
  const { comparisons, relations, sampling } = document.state
  yield* categorySections(document)
  for (const comparison of comparisons) {
    if (!comparison.archived) yield* comparisonSections(document, comparison)
  }
  if (relations.length > 0) yield* relationSections(document)
  // A memo of blanks alone counts as empty. Otherwise it goes out untrimmed.
  if (sampling.trim()) {
    const notes: LabelledText[] = [['Questions and decisions', sampling]]
    yield section(document, 'Theoretical sampling memo', notes)
  }
}

/** The comparison, then what stands on either side of it. */
function* comparisonSections(
  document: AnalyticDocument,
  comparison: GroundedComparisonRecord,
): Generator<AnalysisSection> {
  const categories = byId(document.state.categories)
  const { title, transcriptIds, categoryId, memo, question } = comparison
  // A title that is missing or blank gives way to the type of comparison. The headings of the
  // sides begin with the same text.
  const heading = title?.trim() || comparisonType(comparison)
  yield section(document, heading, [
    ['Comparison type', comparisonType(comparison)],
    ['Interviews', interviewTitles(document, transcriptIds)],
    ['Relevant category', categoryId && namesOf([categoryId], categories, MISSING)],
    ['Comparison memo', memo],
    ['Next question', question],
  ])
  // A comparison called “Trust” between an incident and a category gives “Trust / First incident”
  // and “Trust / Second category”.
  for (const [index, { kind, id }] of comparisonItems(comparison).entries()) {
    const sideHeading = `${heading} / ${index === 0 ? 'First' : 'Second'} ${kind}`
    const category = kind === 'category' ? categories.get(id) : undefined
    const notes: LabelledText[] = category
      ? [
          ['Category', category.name],
          ['Status', category.archived ? 'Archived category' : 'Current category'],
          ['Definition', category.definition],
          ...dimensionsOf(category),
        ]
      : []
    // A category brings the extracts linked to it. An incident is an extract itself, so its own id
    // is the evidence, and it has no notes.
    yield section(document, sideHeading, notes, category ? category.evidenceIds : [id])
  }
}

function* relationSections(document: AnalyticDocument): Generator<AnalysisSection> {
  const { relations } = document.state
  const categories = byId(document.state.categories)
  // Names are resolved once, so the map and the sections after it call a category the same.
  const named = relations.map(({ fromId, toId, label, memo }) => ({
    from: namesOf([fromId], categories, MISSING),
    to: namesOf([toId], categories, MISSING),
    label,
    memo,
  }))
  // The map lists all relationships together, such as “Trust — leads to → Openness”. The memos
  // follow in a section for each.
  yield section(
    document,
    'Category map',
    named.map(({ from, label, to }) => ['Relationship', `${from} — ${label} → ${to}`]),
  )
  for (const { from, label, to, memo } of named) {
    yield section(document, 'Proposed relationship', [
      ['From', from],
      ['Relationship', label],
      ['To', to],
      ['Memo', memo],
    ])
  }
}
