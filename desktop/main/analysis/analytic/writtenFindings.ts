/*
 * Turns the findings of a study's state into export sections, yielded one by one: grounded, then
 * content, then narrative ones. Each section holds the researcher's text with its evidence, and
 * closing notes that name what the finding draws on. The study's method picks one link reader,
 * which builds its name lookups from the state once and is then asked about each finding.
 */
import type {
  AnalyticMethod,
  AnalyticState,
  FindingsSection,
} from '../../../shared/analytic/analyticState'
import {
  contentSections,
  groundedSections,
  narrativeSections,
} from '../../../shared/analytic/findingsSections'
import { comparisonType } from '../../../shared/analytic/groundedComparisons'
import { groundedFindingBlocks } from '../../../shared/export/accountBlocks'
import type { AnalysisSection, LabelledText } from '../../../shared/export/documentPayloads'
import { byId } from '../../../shared/plain/byId'
import { paragraphRow } from '../coding/chosenQuotations'
import { namesOf } from '../studio/namesOf'
import {
  type AnalyticDocument,
  chosenQuotation,
  named,
  section,
  writtenNotes,
} from './analyticDocument'
import { accountComparisonNames, episodeNames } from './narrativeParts'

/** The findings as the researcher wrote them, with what each section draws on. */
export function* writtenFindings(document: AnalyticDocument): Generator<AnalysisSection> {
  const { state } = document
  const findings = [groundedSections, contentSections, narrativeSections].flatMap((of) => of(state))
  // Called once, outside the loop, so that the lookups inside the reader aren't rebuilt for each
  // finding.
  const linksOf = LINKS[state.method](state)
  for (const finding of findings) {
    const heading = finding.title.trim() || 'Findings section'
    const closing: LabelledText[] = [
      ['Differences, exceptions and limitations', finding.limitations],
      ...linksOf(finding),
    ]
    // A finding with quotation positions has its text woven into the evidence by readingOrder, so
    // its section gets no interpretation, which would print the text twice. Its evidence must stay
    // after the spread, or the section's own would win.
    yield {
      ...(finding.quotationPositions
        ? { ...section(document, heading, []), evidence: readingOrder(document, finding) }
        : section(document, heading, [['Interpretation', finding.text]], finding.evidenceIds)),
      closing_notes: writtenNotes(document, closing),
    }
  }
}

/**
 * Compared with undefined, so that just the blocks without a quotation become filtered paragraphs.
 */
const readingOrder = (document: AnalyticDocument, finding: FindingsSection) =>
  groundedFindingBlocks(finding).map(({ text, quotationId }) =>
    quotationId === undefined
      ? paragraphRow(document.filter(text))
      : chosenQuotation(document, quotationId),
  )

type LinkReader = (state: AnalyticState) => (finding: FindingsSection) => LabelledText[]

const categoryLinks: LinkReader = (state) => {
  const categories = byId(state.categories)
  return ({ categoryIds }) => [
    ['Categories', namesOf(categoryIds, categories, 'Unavailable category')],
  ]
}

/**
 * Keyed by the full method type, so a new method doesn't compile until it has a reader.
 */
const LINKS: Record<AnalyticMethod, LinkReader> = {
  content_analysis: categoryLinks,
  grounded_theory(state) {
    const categories = byId(state.categories)
    const nameOf = (id: string) => namesOf([id], categories, 'Unavailable category')
    const relations = named(
      state.relations,
      ({ fromId, label, toId }) => `${nameOf(fromId)} ${label} ${nameOf(toId)}`,
    )
    // A comparison with a missing or blank title goes under its type.
    const comparisons = named(state.comparisons, (one) => one.title?.trim() || comparisonType(one))
    const categoriesOf = categoryLinks(state)
    return (finding) => [
      ...categoriesOf(finding),
      ['Relationships', namesOf(finding.relationIds, relations, 'Unavailable relationship')],
      ['Comparisons', namesOf(finding.comparisonIds, comparisons, 'Unavailable comparison')],
    ]
  },
  narrative(state) {
    const accounts = byId(state.accounts)
    const episodes = episodeNames(state)
    const comparisons = accountComparisonNames(state)
    return ({ accountIds, episodeIds, comparisonIds }) => [
      ['Accounts', namesOf(accountIds, accounts, 'Unavailable account')],
      ['Episodes', namesOf(episodeIds, episodes, 'Unavailable episode')],
      ['Comparisons', namesOf(comparisonIds, comparisons, 'Unavailable comparison')],
    ]
  },
}
