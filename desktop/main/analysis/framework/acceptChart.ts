import type { Annotation } from '../../../shared/coding/annotations'
import { frameworkCaseIncludes, frameworkCases } from '../../../shared/framework/frameworkCases'
import type { FrameworkCell, FrameworkState } from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import { mapValues } from '../../../shared/plain/mapValues'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { assert } from '../studio/recordChecks'
import { reviewAccepter } from './cellReviews'

/** The chart as it may be written: links that the draft adds are looked up, and marks of review proved. */
export function acceptChart(
  draft: FrameworkState,
  before: FrameworkState,
  study: ProjectDetail,
  extracts: ReadonlyMap<string, Annotation>,
): FrameworkState['cells'] {
  const interviews = byId(study.transcripts)
  const groups = byId(draft.caseGroups)
  const rows = byId(frameworkCases(draft, study.transcripts))
  const storedChart = new Map(Object.entries(before.cells))
  const accept = reviewAccepter(draft, before, study, extracts)

  function checkEvidence(caseId: string, cell: FrameworkCell, stored: FrameworkCell | undefined) {
    const members = groups.get(caseId)?.transcriptIds ?? [caseId]
    const row = rows.get(caseId)
    const belongs = (extract: Annotation | undefined) =>
      extract &&
      members.includes(extract.transcript_id) &&
      (!row || frameworkCaseIncludes(row, extract))
    const areOwn = cell.evidenceIds.every(
      (id) => stored?.evidenceIds.includes(id) || belongs(extracts.get(id)),
    )
    assert(areOwn, 'Choose evidence from an interview in this case.')
  }

  return mapValues(draft.cells, (row, caseId) => {
    const isCase = groups.has(caseId) || interviews.has(caseId) || storedChart.has(caseId)
    assert(isCase, 'That interview is no longer in this study.')
    const storedRow = new Map(Object.entries(storedChart.get(caseId) ?? {}))
    return mapValues(row, (cell, categoryId) => {
      const stored = storedRow.get(categoryId)
      checkEvidence(caseId, cell, stored)
      return accept(cell, stored, caseId, categoryId)
    })
  })
}
