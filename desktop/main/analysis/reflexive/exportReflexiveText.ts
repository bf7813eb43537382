import type { Annotation } from '../../../shared/coding/annotations'
import type {
  AnalysisDocPayload,
  AnalysisSection,
  EvidenceRow,
} from '../../../shared/export/documentPayloads'
import type { ReflexiveExportOptions } from '../../../shared/export/exportStyle'
import { byId } from '../../../shared/plain/byId'
import { onOneLine } from '../../../shared/plain/onOneLine'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { personSaying } from '../../../shared/speakers/whoSays'
import { csvText } from '../../export/csvText'
import { spreadsheetTime } from '../../export/spreadsheetTime'
import { writeExport } from '../../export/writeExport'
import { auditLog } from '../../store/auditTrail'
import { listCodes } from '../coding/codes'
import { exportAnnotations, exportTextFilter } from '../coding/exportAnnotations'
import { markdownHeading } from '../studio/markdownHeading'
import { markdownQuotation } from '../studio/markdownQuotation'
import { namesOf } from '../studio/namesOf'
import { DECISIONS_APPENDIX, findingsFileLabel, reflexivePayload } from './reflexivePayload'
import { readReflexive } from './reflexiveWorkspace'

type Options = ReflexiveExportOptions | null | undefined

/** The findings as Markdown, or every coded passage as a table. Answers the path of the file. */
export async function exportReflexiveText(
  projectId: string,
  format: 'md' | 'csv',
  options: Options,
): Promise<string> {
  const isTable = format === 'csv'
  const label = findingsFileLabel(projectId, options)
  const text = isTable
    ? await codingTable(projectId, options)
    : findingsText(await reflexivePayload(projectId, options))
  const name = isTable ? label.replace(/ findings$/, ' coding') : label
  const path = writeExport(projectId, name, format, text, options)
  auditLog(projectId, `Reflexive TA ${format.toUpperCase()} exported`)
  return path
}

function findingsText({ title, subtitle, sections }: AnalysisDocPayload): string {
  return [`# ${title}`, '', `*${subtitle}*`, '', ...sections.flatMap(sectionLines)].join('\n')
}

function sectionLines(section: AnalysisSection): string[] {
  const { heading, meta, evidence, closing_notes } = section
  const isList = heading === DECISIONS_APPENDIX
  const notes = (closing_notes ?? []).filter(([, text]) => text)
  return [
    ...markdownHeading(section),
    ...(meta?.trim() ? [`*${onOneLine(meta)}*`, ''] : []),
    ...(evidence ?? []).flatMap(evidenceLines),
    ...notes.flatMap(([label, text]) => {
      const lines = text.split('\n').map((line) => (isList ? `- ${line}` : line))
      return [`### ${label}`, '', ...lines, '']
    }),
  ]
}

const evidenceLines = ({ quote, commentary, ...place }: EvidenceRow): string[] => [
  ...(quote ? [markdownQuotation(quote), '>', `> — ${referenceTo(place)}`, ''] : []),
  ...(commentary ? [commentary, ''] : []),
]

/** "Ana · 12:04 · Interview 01, line 7" */
const referenceTo = ({ participant, timestamp, transcript, line }: EvidenceRow): string =>
  [participant, timestamp, [transcript, `line ${line}`].filter(Boolean).join(', ')]
    .filter(Boolean)
    .join(' · ')

const COLUMNS = [
  'Interview',
  'Participant',
  'Source passage',
  'Timestamp',
  'Quotation',
  'Codes',
  'Developing themes',
  'Chosen as findings evidence',
  'Memo',
]

async function codingTable(projectId: string, options: Options): Promise<string> {
  const themes = readReflexive(projectId).themes.filter((theme) => !theme.archived)
  const filter = exportTextFilter(projectId, options)
  const isCoded = ({ code_ids }: Annotation) => code_ids.length > 0
  const extracts = await exportAnnotations(projectId, filter, isCoded)
  const codes = byId(listCodes(projectId))
  const themeNames = (chosen: ReflexiveTheme[]) =>
    filter(chosen.map(({ name }) => name || 'Unnamed cluster').join('; '))
  const rows = extracts.map((extract) => [
    extract.where,
    personSaying(extract),
    extract.line_number,
    spreadsheetTime(extract.timestamp),
    extract.quote,
    filter(namesOf(extract.code_ids, codes, '')),
    themeNames(themes.filter(({ codeIds }) => extract.code_ids.some((id) => codeIds.includes(id)))),
    themeNames(themes.filter(({ evidenceIds }) => evidenceIds.includes(extract.id))),
    extract.memo,
  ])
  return csvText([COLUMNS, ...rows], { quoteAll: true, lineEnd: '\r\n' })
}
