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
import { CURRENT, cellSignatures, formOf } from './cellSignatures'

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
    if (stored?.reviewed) return { ...cell, reviewedSource: stored.reviewedSource }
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

/** Gives marks with an older fingerprint, as far as that still holds, the one that naming a speaker doesn't change. */
export function renewReviews(state: FrameworkState, study: ProjectDetail): FrameworkState {
  const isOlder = (cell: FrameworkCell) => cell.reviewed && formOf(cell) !== CURRENT
  if (!cellsOf(state).some(isOlder)) return state
  const extracts = extractsById(study.id)
  const signatures = (form?: ReturnType<typeof formOf>) =>
    cellSignatures(study, state, extracts, form)
  const [signature, older] = [signatures(), { 'v2:': signatures('v2:'), '': signatures('') }]
  let isRenewed = false
  const cells = mapCells(state, (cell, ...place) => {
    const form = formOf(cell)
    if (!cell.reviewed || form === CURRENT) return cell
    const holds = older[form](...place, cell.evidenceIds) === cell.reviewedSource
    isRenewed ||= holds
    return holds ? { ...cell, reviewedSource: signature(...place, cell.evidenceIds) } : cell
  })
  return isRenewed ? { ...state, cells } : state
}

/** Takes away the marks of cells whose case, codes or extracts have changed since they were reviewed. */
export function refreshReviews(state: FrameworkState, study: ProjectDetail): FrameworkState {
  if (!cellsOf(state).some(({ reviewed }) => reviewed)) return state
  const signature = cellSignatures(study, state, extractsById(study.id))
  const cells = mapCells(state, (cell, ...place) => {
    const now = cell.reviewed ? signature(...place, cell.evidenceIds) : undefined
    return now === undefined || now === cell.reviewedSource
      ? cell
      : {
          ...cell,
          reviewed: false,
          reviewReason: 'Linked material changed. Review the summary in context.',
        }
  })
  return { ...state, cells }
}

const cellsOf = ({ cells }: FrameworkState): FrameworkCell[] =>
  Object.values(cells).flatMap((row) => Object.values(row))

const mapCells = (
  { cells }: FrameworkState,
  change: (cell: FrameworkCell, caseId: string, categoryId: string) => FrameworkCell,
): FrameworkState['cells'] =>
  mapValues(cells, (row, caseId) =>
    mapValues(row, (cell, categoryId) => change(cell, caseId, categoryId)),
  )
