import type {
  AnalysisDocPayload,
  EvidenceRow,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import type { AnalyticExportOptions } from '../../../shared/export/exportStyle'
import { type Cell, csvText } from '../../export/csvText'
import { spreadsheetTime } from '../../export/spreadsheetTime'
import { writeExport } from '../../export/writeExport'
import { auditLog } from '../../store/auditTrail'
import { markdownQuotation } from '../studio/markdownQuotation'
import { analyticPayload } from './analyticPayload'

/** The whole analysis as Markdown or as a table. Answers the path of the file. */
export async function exportAnalyticText(
  projectId: string,
  format: 'md' | 'csv',
  options: AnalyticExportOptions | null | undefined,
): Promise<string> {
  const payload = await analyticPayload(projectId, options)
  const text = format === 'md' ? markdownText(payload) : tableText(payload)
  const path = writeExport(projectId, 'Analysis findings', format, text)
  auditLog(projectId, `Method analysis ${format.toUpperCase()} exported`)
  return path
}

function markdownText({ title, subtitle = '', sections }: AnalysisDocPayload): string {
  const noteLines = ([label, text]: LabelledText) => [`**${label}**`, text, '']
  const lines = sections.flatMap(({ heading, notes = [], evidence = [], closing_notes = [] }) => [
    `## ${heading}`,
    '',
    ...notes.flatMap(noteLines),
    ...evidence.flatMap(evidenceLines),
    ...closing_notes.flatMap(noteLines),
  ])
  return [`# ${title}`, '', subtitle, '', ...lines].join('\n')
}

function evidenceLines(row: EvidenceRow): string[] {
  if (row.commentary !== undefined) return [row.commentary, '']
  const { quote = '', participant, transcript, timestamp, line } = row
  const place = [participant, transcript, timestamp, `passage ${line}`].filter(Boolean)
  return [markdownQuotation(quote), '', place.join(' · '), '']
}

const COLUMNS = ['Section', 'Field', 'Text', 'Interview', 'Passage', 'Time']

function tableText({ sections }: AnalysisDocPayload): string {
  const rows = sections.flatMap(({ heading, notes = [], evidence = [], closing_notes = [] }) => {
    const noteRow = ([label, text]: LabelledText): Cell[] => [heading, label, text, '', '', '']
    const evidenceRow = (row: EvidenceRow): Cell[] =>
      row.commentary === undefined
        ? [
            ...[heading, 'Source quotation', row.quote],
            ...[row.transcript, row.line, spreadsheetTime(row.timestamp)],
          ]
        : noteRow(['Interpretation', row.commentary])
    return [...notes.map(noteRow), ...evidence.map(evidenceRow), ...closing_notes.map(noteRow)]
  })
  return csvText([COLUMNS, ...rows], { quoteAll: true, lineEnd: '\r\n' })
}
