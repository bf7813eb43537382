/*
 * Builds the export document of a framework analysis as a flat list of sections. The written
 * account, begun findings and comparisons come first, then the current categories, each followed
 * by what the cases have charted under it. Names, texts and quotations come through the one
 * `FrameworkFindings` object, whose `filter` and name functions decide what may be shown. The work
 * is synchronous once the findings are read, and it stops with an error, giving no partial
 * document, when a quotation can't be resolved or charting would drop out.
 */
import type { Code } from '../../../shared/coding/codes'
import type {
  AnalysisDocPayload,
  AnalysisSection,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { type ChartedCell, chartedCells } from '../../../shared/framework/chartedCells'
import { type FrameworkCaseRow, frameworkCellState } from '../../../shared/framework/frameworkCases'
import type {
  FrameworkCategory,
  FrameworkCell,
  FrameworkComparison,
  FrameworkFinding,
} from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import { listCodes } from '../coding/codes'
import { namesOf } from '../studio/namesOf'
import { assert } from '../studio/recordChecks'
import { type FrameworkFindings, readFrameworkFindings } from './frameworkFindings'

/** The document of a framework analysis: what was written, then the chart, category by category. */
export const frameworkPayload = async (
  projectId: string,
  options: DataFileOptions | null | undefined,
): Promise<AnalysisDocPayload> => frameworkDocument(await readFrameworkFindings(projectId, options))

/**
 * The written sections are made before the check for lost charting, so a finding whose quotation
 * is gone is refused first.
 */
export function frameworkDocument(findings: FrameworkFindings): AnalysisDocPayload {
  const { study, state, filter } = findings
  const account: AnalysisSection = {
    heading: 'Interpretative account',
    notes: [['Analysis', filter(state.findings)]],
  }
  const written = [
    ...(state.findings.trim() ? [account] : []),
    ...(state.findingsSections ?? [])
      .filter(isBegun)
      .map((finding) => findingSection(finding, findings)),
    ...(state.comparisons ?? []).map((comparison) => comparisonSection(comparison, findings)),
  ]
  refuseLostCharting(findings)
  const codes = byId(listCodes(study.id))
  // An archived category gives neither its own section nor those of its cells.
  // `refuseLostCharting` passes over the same categories.
  const charted = state.categories
    .filter((category) => !category.archived)
    .flatMap((category) => [
      categorySection(category, codes, findings),
      ...findings.cases.flatMap((row) => caseSections(row, category, findings)),
    ])
  return {
    title: filter(study.study_title || study.title),
    subtitle: 'Framework analysis',
    sections: [...written, ...charted],
  }
}

/** One that was added by mistake can't be removed, and has nothing to tell. */
const isBegun = ({ id, ...written }: FrameworkFinding): boolean =>
  Object.values(written).some((part) => (typeof part === 'string' ? part.trim() : part).length > 0)

/**
 * A comparison or category that is gone is named as unavailable and the export goes on, but a
 * quotation that is gone throws in `quotations`.
 */
function findingSection(finding: FrameworkFinding, findings: FrameworkFindings): AnalysisSection {
  const { state, filter, categoryName, caseName } = findings
  const comparisons = byId(state.comparisons)
  return {
    heading: filter(finding.title.trim() ? finding.title : 'Untitled finding'),
    notes: [
      ['Interpretation', filter(finding.text)],
      ['Differences, exceptions and limitations', filter(finding.limitations)],
      [
        'Categories',
        finding.categoryIds.map((id) => categoryName(id) ?? 'Unavailable category').join('; '),
      ],
      ...finding.comparisonIds.map((id): LabelledText => {
        const comparison = comparisons.get(id)
        const title = comparison ? findings.comparisonTitle(comparison) : 'Unavailable'
        return [`Comparison: ${title}`, findings.comparisonText(comparison?.memo)]
      }),
      ...finding.cellLinks.map(({ caseId, categoryId }): LabelledText => {
        // The finding keeps only the two ids, so the row or the cell may not exist. Both that and
        // an empty summary end in “No summary entered.”
        const summary = state.cells[caseId]?.[categoryId]?.summary
        const place = `${caseName(caseId)} / ${categoryName(categoryId) ?? ''}`
        return [`Charted summary: ${place}`, filter(summary || 'No summary entered.')]
      }),
    ],
    evidence: findings.quotations(finding.evidenceIds, finding),
  }
}

/**
 * A category that can't be found appears here under its bare id, where a finding would say
 * “Unavailable category”.
 */
function comparisonSection(
  comparison: FrameworkComparison,
  { categoryName, caseName, comparisonTitle, comparisonText }: FrameworkFindings,
): AnalysisSection {
  const { title, memo, caseIds, categoryIds } = comparison
  return {
    heading: title.trim() ? comparisonTitle(comparison) : 'Comparison',
    notes: [
      ['Comparison memo', comparisonText(memo)],
      ['Cases', caseIds.map(caseName).join('; ')],
      ['Categories', categoryIds.map((id) => categoryName(id) ?? id).join('; ')],
    ],
  }
}

/**
 * Notes alone don't make a cell filled: it takes a summary with more than spaces, or one linked
 * extract. As a type guard it also rules out `undefined` for the callers.
 */
const isFilled = (cell: FrameworkCell | undefined): cell is FrameworkCell =>
  Boolean(cell?.summary.trim() || cell?.evidenceIds.length)

/** What was charted for an interview that is gone would be missing from the document without a word. */
function refuseLostCharting({ state, cases }: FrameworkFindings): void {
  // Interviews inside a case count as shown too, because their own rows can appear under that case
  // as single interviews.
  const shown = new Set(cases.flatMap(({ id, transcriptIds }) => [id, ...transcriptIds]))
  // The row of an archived case may stay in the state without stopping the export.
  for (const group of state.caseGroups ?? []) if (group.archived) shown.add(group.id)
  const current = state.categories.filter((category) => !category.archived)
  // With `cells` holding a filled cell for “gone” under a current category, and no case or
  // interview of that id, the export is refused. An empty cell there, or one under an archived
  // category, is let pass.
  const isLost = Object.entries(state.cells).some(
    ([caseId, row]) => !shown.has(caseId) && current.some(({ id }) => isFilled(row[id])),
  )
  assert(
    !isLost,
    'Charting remains for a missing interview. Restore its source or review the retained charting before exporting.',
  )
}

/**
 * A category at the top has no `parentId`; the empty id then finds nothing and the note stays
 * empty. An archived parent is still named, as the lookup covers archived categories.
 */
function categorySection(
  category: FrameworkCategory,
  codes: ReadonlyMap<string, Code>,
  { filter, categoryName, comparisonText }: FrameworkFindings,
): AnalysisSection {
  return {
    heading: filter(category.name),
    notes: [
      ['Definition', filter(category.definition)],
      ['Parent category', categoryName(category.parentId ?? '') ?? ''],
      ['Included codes', filter(namesOf(category.codeIds, codes, 'Unavailable code'))],
      ['Include', filter(category.inclusion)],
      ['Exclude', filter(category.exclusion)],
      ['Revision memo', filter(category.memo)],
      ['Comparison and interpretation', comparisonText(category.comparison)],
    ],
  }
}

/**
 * One case can give several sections for a category. Each hands its own `transcriptIds` to
 * `quotations`, so an extract from an interview outside them is refused, with the case and
 * category of the chart named in the message.
 */
const caseSections = (
  row: FrameworkCaseRow,
  category: FrameworkCategory,
  findings: FrameworkFindings,
): AnalysisSection[] =>
  chartedCells(findings.state, row, category).flatMap((charted) => {
    const { cell, transcriptIds } = charted
    if (!isFilled(cell)) return []
    const part = cellSection(row, charted, cell, findings)
    const place = { caseId: row.id, categoryId: category.id }
    const evidence = findings.quotations(cell.evidenceIds, place, transcriptIds)
    return [{ kicker: findings.filter(category.name), ...part, evidence }]
  })

function cellSection(
  row: FrameworkCaseRow,
  { level, category, caseId }: ChartedCell,
  cell: FrameworkCell,
  { study, filter }: FrameworkFindings,
): AnalysisSection {
  const summary = filter(cell.summary)
  const interview = study.transcripts.find(({ id }) => id === caseId)
  // A cell under another id than the row's belongs to one interview of the case, and its title is
  // added: a cell of “Ann” in the case “Both” is headed “Both · ” and Ann's title.
  const isSingle = caseId !== row.id
  const caseName = [row.name, ...(isSingle ? [interviewTitle(interview?.title)] : [])]
    .map(filter)
    .join(' · ')
  // There is no default, so under strict checking a further level fails to compile until it has a
  // section here. Analytic notes and the state of review are given for the case level alone.
  switch (level) {
    case 'case':
      return {
        heading: caseName,
        notes: [
          ['Charted summary', summary],
          ['Analytic notes', filter(cell.notes)],
          ['Review', frameworkCellState(cell)],
        ],
      }
    case 'earlier':
      return {
        heading: `${caseName} · Previous charting: ${filter(category.name)}`,
        notes: [['Retained for review', summary]],
      }
    case 'interview':
      return {
        heading: `${caseName} (interview notes)`,
        notes: [['Interview-level summary', summary]],
      }
  }
}
