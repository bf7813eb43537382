/*
 * Turns the categories of an analytic document into export sections, yielded one at a time. A
 * first pass gives the current categories with their evidence, and a second gives archived ones
 * that a current category names as prior, without evidence. Both passes share notesOf, which
 * chooses its middle rows by method.
 */
import type { AnalyticCategory } from '../../../shared/analytic/analyticState'
import type { AnalysisSection, LabelledText } from '../../../shared/export/documentPayloads'
import { type AnalyticDocument, section } from './analyticDocument'

/** Each category with its quotations, then what the current ones were revised from. */
export function* categorySections(document: AnalyticDocument): Generator<AnalysisSection> {
  const { method, categories } = document.state
  const notesOf = (category: AnalyticCategory): LabelledText[] => [
    ['Definition', category.definition],
    ...(method === 'content_analysis' ? rulesOf(category) : dimensionsOf(category)),
    ['Interpretation', category.writing],
  ]
  for (const category of categories) {
    if (category.archived) continue
    yield section(document, category.name, notesOf(category), category.evidenceIds)
  }
  for (const earlier of categories) {
    // Only the first current match is named. If A was revised into B and B into C, with A and B
    // archived, A appears only when C lists A itself.
    const successor = categories.find(
      ({ archived, priorCategoryIds }) => !archived && priorCategoryIds?.includes(earlier.id),
    )
    if (!earlier.archived || !successor) continue
    yield section(document, `Earlier category: ${earlier.name}`, [
      ['Revised into', successor.name],
      ...notesOf(earlier),
    ])
  }
}

const rulesOf = ({ inclusion, exclusion }: AnalyticCategory): LabelledText[] => [
  ['Include', inclusion],
  ['Exclude', exclusion],
]

export const dimensionsOf = ({ properties, dimensions }: AnalyticCategory): LabelledText[] => [
  ['Properties', properties],
  ['Dimensions and variation', dimensions],
]
