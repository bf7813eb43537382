/*
 * Builds the export sections of a content analysis, handing them over one at a time. `codingFrame`
 * gives the category tree, and `contentParts` gives the category sections, the counts and then a
 * section for each coded unit. Both draw on the same document, and the coding frame and the counts
 * pass category names through its `filter`.
 */
import {
  CONTENT_COUNT_CAVEAT,
  contentCountedUnits,
  contentCounts,
  contentCoverage,
} from '../../../shared/analytic/contentCounts'
import { contentFrameRows } from '../../../shared/analytic/contentFrameRows'
import { contentCategoryRules, contentUnitStatus } from '../../../shared/analytic/contentUnits'
import type { AnalysisSection, LabelledText } from '../../../shared/export/documentPayloads'
import { byId } from '../../../shared/plain/byId'
import { countOf } from '../../../shared/plain/countOf'
import { listCodes } from '../coding/codes'
import { namesOf } from '../studio/namesOf'
import { type AnalyticDocument, chosenQuotation, section } from './analyticDocument'
import { categorySections } from './categorySections'

/** Before the findings: the categories as a tree, with their rules, counts and codes. */
export function* codingFrame(document: AnalyticDocument): Generator<AnalysisSection> {
  const { state, study, filter } = document
  const counts = new Map(contentCounts(state).map(({ category, count }) => [category.id, count]))
  const codes = byId(listCodes(study.id))
  const notes = contentFrameRows(state).map(({ category, depth }): LabelledText => {
    const rules = contentCategoryRules(category).map(([heading, text]) => `${heading}: ${text}`)
    // A category without an entry in the counts is still listed, with 0.
    const count = counts.get(category.id) ?? 0
    const names = category.codeIds.map((id) => codes.get(id)?.name ?? 'a code since removed')
    // Depth shows as repeated dashes: depth 0 has none, and depth 2 puts “— — ” before the name.
    return [
      `${'— '.repeat(depth)}${filter(category.name)}`,
      [
        ...rules,
        countOf(count, 'reviewed, included unit'),
        names.length > 0 ? `Codes: ${names.join(', ')}` : 'No codes yet',
      ].join(' · '),
    ]
  })
  // Without categories there is no section at all, not an empty one.
  if (notes.length > 0) yield section(document, 'Coding frame', notes)
}

export function* contentParts(
  document: AnalyticDocument,
  byInterview: boolean,
): Generator<AnalysisSection> {
  const { state } = document
  yield* categorySections(document)
  yield section(document, 'Descriptive counts', [
    ['How to read these counts', CONTENT_COUNT_CAVEAT],
    ...countNotes(document, byInterview),
    ['Reviewed, included units', String(contentCountedUnits(state))],
  ])
  const categories = byId(state.categories)
  for (const [id, coded] of Object.entries(state.units)) {
    const notes: LabelledText[] = [
      ['Categories', namesOf(coded.categoryIds, categories, 'Unavailable category')],
      ['Condensed meaning / note', coded.summary],
      ['Review', contentUnitStatus(coded)],
      ['Scope', coded.excluded ? 'Excluded' : 'Included'],
    ]
    // The id of a unit is also that of its extract, so it finds the place for the heading and
    // serves as the section's evidence below.
    const { transcript, line } = chosenQuotation(document, id)
    const heading = `${transcript || 'Interview'}, line ${line}`
    const unit = section(document, heading, notes, [id])
    // `unit` is spread last, so a field that `section` sets itself wins over the two given here.
    yield { kicker: 'Content unit', stays_together: true, ...unit }
  }
}

function countNotes(document: AnalyticDocument, byInterview: boolean): LabelledText[] {
  const { state, study, filter, extracts } = document
  const coverage = contentCoverage(state, (id) => extracts.get(id)?.transcript_id)
  return contentCounts(state).map(({ category, count }) => {
    // Without `byInterview` no interviews are gone through and the note is the bare total, such as
    // “5”. With it the note may read “5 · First visit 3 · Second visit 2”.
    const interviews = byInterview ? study.transcripts : []
    const counts = interviews.map(({ id, title }) => {
      // Coverage is kept by interview, then by category. A gap at either step counts as 0, so each
      // interview is named even where nothing was counted.
      const counted = coverage.get(id)?.get(category.id)?.counted ?? 0
      return `${title || 'Interview'} ${counted}`
    })
    return [filter(category.name), [count, ...counts].join(' · ')]
  })
}
