import { isDeepStrictEqual } from 'node:util'
import type { Annotation } from '../../../shared/coding/annotations'
import type { FrameworkCell, FrameworkState } from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import { mapValues } from '../../../shared/plain/mapValues'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { extractsById } from '../coding/extractsById'
import { sourceEvidenceReader } from '../coding/sourceEvidence'
import { UNREADABLE } from '../studio/keptByInterview'
import { assert } from '../studio/recordChecks'
import { cellSignatures } from './cellSignatures'

/** A mark stands for the cell as it was reviewed: it falls with any change, and a new one needs proof. */
export function reviewAccepter(
  draft: FrameworkState,
  before: FrameworkState,
  study: ProjectDetail,
  extracts: ReadonlyMap<string, Annotation>,
) {
  const [contextNow, contextThen] = [contextReader(draft), contextReader(before)]
  const signature = cellSignatures(study, draft, extracts)
  const find = sourceEvidenceReader(study.id)

  return (
    cell: FrameworkCell,
    stored: FrameworkCell | undefined,
    caseId: string,
    categoryId: string,
  ): FrameworkCell => {
    if (!cell.reviewed) return cell
    const place = [caseId, categoryId] as const
    if (stored && !isDeepStrictEqual(contextNow(...place), contextThen(...place))) {
      return { ...cell, reviewed: false, reviewReason: 'Review after framework change.' }
    }
    if (stored && !isDeepStrictEqual(contentOf(cell), contentOf(stored))) {
      return { ...cell, reviewed: false, reviewReason: 'Summary or links changed.' }
    }
    if (stored?.reviewed) return cell
    assert(
      cell.summary.trim(),
      'Write a summary or explain why this category was not discussed before marking it reviewed.',
    )
    for (const id of cell.evidenceIds) {
      const extract = extracts.get(id)
      assert(extract, 'Review the missing source quotation before marking this cell reviewed.')
      find(extract)
    }
    const { reviewReason, ...reviewed } = cell
    const reviewedSource = signature(caseId, categoryId, cell.evidenceIds)
    assert(reviewedSource, UNREADABLE)
    return { ...reviewed, reviewedSource }
  }
}

const contentOf = ({ summary, evidenceIds }: FrameworkCell) => [summary, evidenceIds]

/** What the category asks for and whom the case takes in. */
function contextReader({ categories, caseGroups }: FrameworkState) {
  const charted = byId(categories)
  const groups = byId(caseGroups)
  return (caseId: string, categoryId: string): unknown[] => {
    const [category, group] = [charted.get(categoryId), groups.get(caseId)]
    return [
      category?.codeIds,
      category?.definition,
      category?.inclusion,
      category?.exclusion,
      group?.annotationIds,
      group?.transcriptIds,
    ]
  }
}

/** Takes away the marks of cells whose case, codes or extracts have changed since they were reviewed. */
export function refreshReviews(state: FrameworkState, study: ProjectDetail): FrameworkState {
  const cells = Object.values(state.cells).flatMap((row) => Object.values(row))
  if (!cells.some(({ reviewed }) => reviewed)) return state
  const signature = cellSignatures(study, state, extractsById(study.id))
  const isCurrent = (
    { reviewedSource = '', evidenceIds }: FrameworkCell,
    ...place: [caseId: string, categoryId: string]
  ) => {
    const now = signature(...place, evidenceIds, !reviewedSource.startsWith('v2:'))
    return now === undefined || now === reviewedSource
  }
  return {
    ...state,
    cells: mapValues(state.cells, (row, caseId) =>
      mapValues(row, (cell, categoryId) =>
        !cell.reviewed || isCurrent(cell, caseId, categoryId)
          ? cell
          : {
              ...cell,
              reviewed: false,
              reviewReason: 'Linked material changed. Review the summary in context.',
            },
      ),
    ),
  }
}
