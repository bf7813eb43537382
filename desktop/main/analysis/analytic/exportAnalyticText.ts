/*
 * Exports a whole analysis as Markdown or CSV. `exportAnalyticText` gets one payload, turns its
 * sections into text in the chosen format, writes the file and logs the export. Both formats keep
 * the order of notes, evidence and closing notes within a section. In both, an evidence row with a
 * commentary is an interpretation and one without is a quotation.
 */
import type {
  AnalysisDocPayload,
  EvidenceRow,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import type { AnalyticExportOptions } from '../../../shared/export/exportStyle'
import { personSaying } from '../../../shared/speakers/whoSays'
import { type Cell, csvText } from '../../export/csvText'
import { spreadsheetTime } from '../../export/spreadsheetTime'
import { writeExport } from '../../export/writeExport'
import { auditLog } from '../../store/auditTrail'
import { markdownHeading } from '../studio/markdownHeading'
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
  const path = writeExport(projectId, 'Analysis findings', format, text, options)
  // Logged after writing, so an export whose writing throws leaves no entry.
  auditLog(projectId, `Method analysis ${format.toUpperCase()} exported`)
  return path
}

function markdownText({ title, subtitle = '', sections }: AnalysisDocPayload): string {
  // The empty string at the end becomes a blank line, which Markdown needs to keep one note's
  // paragraph apart from the next.
  const noteLines = ([label, text]: LabelledText) => [`**${label}**`, text, '']
  const lines = sections.flatMap((section) => [
    ...markdownHeading(section),
    ...(section.notes ?? []).flatMap(noteLines),
    ...(section.evidence ?? []).flatMap(evidenceLines),
    ...(section.closing_notes ?? []).flatMap(noteLines),
  ])
  return [`# ${title}`, '', subtitle, '', ...lines].join('\n')
}

function evidenceLines(row: EvidenceRow): string[] {
  // Only undefined marks a quotation: an empty commentary is still a commentary.
  if (row.commentary !== undefined) return [row.commentary, '']
  const { quote = '', participant, transcript, timestamp, line } = row
  const place = [participant, transcript, timestamp, `passage ${line}`]
  return [markdownQuotation(quote), '', place.filter(Boolean).join(' · '), '']
}

/**
 * Rows are filled by position: section, field and text, then the four cells of `placeOf`. A change
 * to the columns has to be made in the rows too.
 */
const COLUMNS = ['Section', 'Field', 'Text', 'Participant', 'Interview', 'Passage', 'Time']

const placeOf = ({ participant = '', transcript = '', line, timestamp }: EvidenceRow): Cell[] => [
  personSaying({ who: participant, where: transcript }),
  ...[transcript, line, spreadsheetTime(timestamp)],
]

function tableText({ sections }: AnalysisDocPayload): string {
  const rows = sections.flatMap((section) => {
    const { notes = [], evidence = [], closing_notes = [] } = section
    // The same for all content units: each is told apart by its passage, which stands beside its notes too.
    const name = section.kicker ?? section.heading
    // Only a section with a kicker lends its notes the place of its first evidence. The four
    // blanks otherwise keep the row as wide as the header.
    const place = section.kicker && evidence[0] ? placeOf(evidence[0]) : ['', '', '', '']
    const noteRow = ([label, text]: LabelledText): Cell[] => [name, label, text, ...place]
    const evidenceRow = (row: EvidenceRow): Cell[] =>
      row.commentary === undefined
        ? [name, 'Source quotation', row.quote, ...placeOf(row)]
        : noteRow(['Interpretation', row.commentary])
    return [...notes.map(noteRow), ...evidence.map(evidenceRow), ...closing_notes.map(noteRow)]
  })
  return csvText([COLUMNS, ...rows], { quoteAll: true, lineEnd: '\r\n' })
}
