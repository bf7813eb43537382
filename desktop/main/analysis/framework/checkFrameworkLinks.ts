import type { Annotation } from '../../../shared/coding/annotations'
import { frameworkCases } from '../../../shared/framework/frameworkCases'
import type { FrameworkState } from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { listCodes } from '../coding/codes'
import { assert } from '../studio/recordChecks'

type Extracts = ReadonlyMap<string, Annotation>

/** Refuses links that the draft adds and that lead nowhere. Those that were stored may stay. */
export function checkFrameworkLinks(
  draft: FrameworkState,
  before: FrameworkState,
  study: ProjectDetail,
  extracts: Extracts,
): void {
  const codes = byId(listCodes(study.id))
  const categories = byId(before.categories)
  for (const { id, codeIds } of draft.categories) {
    const areThere = codeIds.every(isIn(codes, categories.get(id)?.codeIds))
    assert(areThere, 'A selected code is no longer available.')
  }
  checkCaseGroups(draft, before, study, extracts)

  const cases = byId(frameworkCases(draft, study.transcripts))
  const comparisons = byId(before.comparisons)
  for (const { id, caseIds } of draft.comparisons ?? []) {
    const areThere = caseIds.every(isIn(cases, comparisons.get(id)?.caseIds))
    assert(areThere, 'Choose a case available in this study.')
  }
  const findings = byId(before.findingsSections)
  for (const { id, cellLinks } of draft.findingsSections ?? []) {
    const stored = findings.get(id)?.cellLinks.map(cellOf)
    const areThere = cellLinks.every(
      (link) => cases.has(link.caseId) || stored?.includes(cellOf(link)),
    )
    assert(areThere, 'Choose a chart cell available in this study.')
  }
  for (const { id, evidenceIds } of draft.findingsSections ?? []) {
    const areThere = evidenceIds.every(isIn(extracts, findings.get(id)?.evidenceIds))
    assert(areThere, 'A findings quotation is unavailable.')
  }
}

const isIn =
  (known: ReadonlyMap<string, unknown>, stored: readonly string[] = []) =>
  (id: string): boolean =>
    known.has(id) || stored.includes(id)

const cellOf = ({ caseId, categoryId }: { caseId: string; categoryId: string }): string =>
  JSON.stringify([caseId, categoryId])

function checkCaseGroups(
  { caseGroups = [] }: FrameworkState,
  before: FrameworkState,
  study: ProjectDetail,
  extracts: Extracts,
): void {
  const interviews = byId(study.transcripts)
  const groups = byId(before.caseGroups)
  for (const { id, transcriptIds } of caseGroups) {
    const stored = groups.get(id)
    // Charting that stands under the id already would be taken for the new case's.
    const isFree = !interviews.has(id) && (stored || !Object.hasOwn(before.cells, id))
    assert(isFree, 'Choose a new identity for this case.')
    const areThere = transcriptIds.every(isIn(interviews, stored?.transcriptIds))
    assert(areThere, 'One of these interviews is no longer in this study.')
  }
  for (const { id, transcriptIds, annotationIds = [] } of caseGroups) {
    const own = byId(
      [...extracts.values()].filter((one) => transcriptIds.includes(one.transcript_id)),
    )
    const areOwn = annotationIds.every(isIn(own, groups.get(id)?.annotationIds))
    assert(areOwn, 'Choose passages from sources in this case.')
  }
}
