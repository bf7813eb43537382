import type { DataFileOptions } from '../../../shared/export/exportStyle'
import {
  type FrameworkCaseRow,
  frameworkCaseFinder,
  frameworkCases,
  sourceOverview,
} from '../../../shared/framework/frameworkCases'
import type {
  CellPlace,
  FrameworkComparison,
  FrameworkFinding,
  FrameworkState,
} from '../../../shared/framework/frameworkState'
import { renameInDifferences } from '../../../shared/framework/markedDifference'
import { byId } from '../../../shared/plain/byId'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { withShownTitles } from '../../export/interviewLabel'
import { refuseWithWay } from '../../requests/refuseWithWay'
import { chosenQuotations, type QuotationRow } from '../coding/chosenQuotations'
import { exportTextFilter, type TextFilter } from '../coding/exportAnnotations'
import { extractsById } from '../coding/extractsById'
import { frameworkStudy } from '../studio/methodStudies'
import { openFramework } from './frameworkWorkspace'

/** What every file of a framework analysis is made from. */
export interface FrameworkFindings {
  study: ProjectDetail
  state: FrameworkState
  cases: FrameworkCaseRow[]
  filter: TextFilter
  /** As it may be shown. */
  caseName(caseId: string): string
  /** A comparison is called after its case at first, which can be an interview. */
  comparisonTitle(comparison: Pick<FrameworkComparison, 'title' | 'caseIds'>): string
  /** What is written about a comparison. Differences that were marked there name their cases too. */
  comparisonText(text: string | undefined): string
  categoryName(categoryId: string): string | undefined
  /** In their order; from these interviews alone, if any are given. */
  quotations(
    evidenceIds: readonly string[],
    holder: QuotationHolder,
    transcriptIds?: readonly string[],
  ): QuotationRow[]
}

/** What quotes an extract: a finding, or a cell of the chart. */
type QuotationHolder = Pick<FrameworkFinding, 'id' | 'title'> | CellPlace

export async function readFrameworkFindings(
  projectId: string,
  options: DataFileOptions | null | undefined,
): Promise<FrameworkFindings> {
  const state = await openFramework(projectId)
  const filter = exportTextFilter(projectId, options)
  const stored = frameworkStudy(projectId)
  const study = withShownTitles(stored, filter.pseudonymises)
  const extracts = extractsById(projectId)
  const cells = Object.values(state.cells).flatMap((row) => Object.values(row))
  const chosen = [...(state.findingsSections ?? []), ...cells].flatMap((one) => one.evidenceIds)
  const quotation = await chosenQuotations(projectId, chosen, filter)
  const cases = frameworkCases(state, study.transcripts)
  const findCase = frameworkCaseFinder(state, study.transcripts)
  const caseName = (id: string) => filter(findCase(id)?.name ?? id)
  const names = writtenNames(state, stored, study)
  const shownAs = new Map(names.map(({ written, toShow }) => [written, filter(toShow)]))
  const categories = byId(state.categories)
  return {
    study,
    state,
    cases,
    filter,
    caseName,
    comparisonTitle({ title, caseIds }) {
      const named = names.find(({ id, written }) => written === title && caseIds.includes(id))
      return filter(named?.toShow ?? title)
    },
    comparisonText: (text = '') => filter(renameInDifferences(text, shownAs)),
    categoryName: (id) => {
      const category = categories.get(id)
      return category && filter(category.name)
    },
    quotations: (evidenceIds, holder, transcriptIds) =>
      evidenceIds.map((id) => {
        const interview = extracts.get(id)?.transcript_id ?? ''
        const isAllowed = transcriptIds?.includes(interview) ?? true
        return (isAllowed && quotation(id)) || refuse(holder)
      }),
  }

  /** Names finding, case and category as the researcher knows them, also where an export may not. */
  function refuse(holder: QuotationHolder): never {
    if ('id' in holder) {
      const title = holder.title.trim() || 'Untitled finding'
      return refuseWithWay(
        `A quotation of the finding “${title}” is no longer available. Review the finding before exporting.`,
        { label: 'Open finding', address: `studio?phase=compare&finding=${holder.id}` },
      )
    }
    const { caseId, categoryId } = holder
    const row = frameworkCaseFinder(state, stored.transcripts)(caseId)
    return refuseWithWay(
      `A quotation charted for “${row?.name ?? caseId}” under “${categories.get(categoryId)?.name}” is no longer available. Review that cell before exporting.`,
      { label: 'Open cell', address: `studio?phase=chart&case=${caseId}&category=${categoryId}` },
    )
  }
}

interface WrittenName {
  /** Of the case. */
  id: string
  written: string
  toShow: string
}

/**
 * All names that can stand for a case in what was written. An interview has another one for as long as some of its
 * passages are a case of their own.
 */
function writtenNames(
  { caseGroups = [] }: FrameworkState,
  stored: ProjectDetail,
  shown: ProjectDetail,
): WrittenName[] {
  const titles = byId(shown.transcripts)
  return [
    ...caseGroups.map(({ id, name }) => ({ id, written: name, toShow: name })),
    ...stored.transcripts.flatMap(({ id, title }) => {
      const [written, toShow] = [interviewTitle(title), interviewTitle(titles.get(id)?.title)]
      return [
        { id, written, toShow },
        { id, written: sourceOverview(written), toShow: sourceOverview(toShow) },
      ]
    }),
  ]
}
