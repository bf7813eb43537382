import type {
  AnalysisDocPayload,
  AnalysisSection,
  EvidenceRow,
} from '../../../shared/export/documentPayloads'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { type ChartedCell, chartedCells } from '../../../shared/framework/chartedCells'
import { frameworkCellState } from '../../../shared/framework/frameworkCases'
import type { CellPlace } from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import { csvText } from '../../export/csvText'
import { writeExport } from '../../export/writeExport'
import { auditLog } from '../../store/auditTrail'
import { markdownHeading } from '../studio/markdownHeading'
import { markdownQuotation } from '../studio/markdownQuotation'
import { type FrameworkFindings, readFrameworkFindings } from './frameworkFindings'
import { frameworkDocument } from './frameworkPayload'

/** The analysis as Markdown, or its chart as a table. Answers the path of the file. */
export async function exportFrameworkText(
  projectId: string,
  format: 'md' | 'csv',
  options: DataFileOptions | null | undefined,
): Promise<string> {
  const findings = await readFrameworkFindings(projectId, options)
  // Whatever stops the document stops the table too.
  const document = frameworkDocument(findings)
  const path =
    format === 'csv'
      ? writeExport(projectId, 'Framework chart', format, chartTable(findings), options)
      : writeExport(projectId, 'Framework analysis', format, documentText(document), options)
  auditLog(projectId, `Framework ${format.toUpperCase()} exported`)
  return path
}

const documentText = ({ title, subtitle, sections }: AnalysisDocPayload): string =>
  [`# ${title}`, '', subtitle, '', ...sections.flatMap(sectionLines)].join('\n')

const sectionLines = (section: AnalysisSection): string[] => [
  ...markdownHeading(section),
  ...(section.notes ?? []).flatMap(([label, text]) => (text ? [`**${label}**`, text, ''] : [])),
  ...(section.evidence ?? []).flatMap(quotationLines),
]

const quotationLines = ({ quote = '', participant, transcript, timestamp }: EvidenceRow) => [
  markdownQuotation(quote),
  '',
  [participant, transcript, timestamp].filter(Boolean).join(' · '),
  '',
]

const COLUMNS = [
  'Case',
  'Interviews',
  'Chart level',
  'Category',
  'Summary',
  'Review',
  'Linked evidence',
]

function chartTable(findings: FrameworkFindings): string {
  const { study, state, cases, filter, quotations } = findings
  const interviews = byId(study.transcripts)
  const titlesOf = ({ level, transcriptIds }: ChartedCell) =>
    transcriptIds.map((id) => {
      const title = interviews.get(id)?.title
      return level === 'earlier' ? (title ?? '') : interviewTitle(title)
    })
  const evidenceOf = (evidenceIds: readonly string[], place: CellPlace) =>
    quotations(evidenceIds, place).map(({ quote, participant, transcript, timestamp, line }) => {
      const place = [participant, transcript, timestamp, `passage ${line}`]
      return `“${quote}” (${place.filter(Boolean).join(', ')})`
    })
  const rows = cases.flatMap((row) =>
    state.categories
      .filter((category) => !category.archived)
      .flatMap((category) => {
        const levels: Record<ChartedCell['level'], string> = {
          case: 'Case',
          earlier: `Previous charting for: ${filter(category.name)}`,
          interview: 'Interview notes',
        }
        const place = { caseId: row.id, categoryId: category.id }
        return chartedCells(state, row, category).map((charted) => [
          filter(row.name),
          filter(titlesOf(charted).join('; ')),
          levels[charted.level],
          filter(charted.category.name),
          filter(charted.cell?.summary),
          frameworkCellState(charted.cell),
          evidenceOf(charted.cell?.evidenceIds ?? [], place).join('\n'),
        ])
      }),
  )
  return csvText([COLUMNS, ...rows], { quoteAll: true, lineEnd: '\r\n' })
}
