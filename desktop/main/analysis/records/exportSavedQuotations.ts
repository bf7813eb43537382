/*
 * Collects the annotations kept in the quote bank and shapes them into rows, either for a document
 * or for a CSV file. Both ways go through savedQuotations, so they share one choice of quotations,
 * one order and one treatment of names. The CSV adds columns for some of the marks, which the
 * document rows do not carry.
 */
import type { Annotation, AnnotationFlags } from '../../../shared/coding/annotations'
import { themesOf } from '../../../shared/coding/themesOf'
import type { SavedQuotationRow } from '../../../shared/export/documentPayloads'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import { byId } from '../../../shared/plain/byId'
import { personSaying } from '../../../shared/speakers/whoSays'
import { type Cell, csvText } from '../../export/csvText'
import { spreadsheetTime } from '../../export/spreadsheetTime'
import { writeExport } from '../../export/writeExport'
import { listCodes } from '../coding/codes'
import { exportAnnotations, exportTextFilter } from '../coding/exportAnnotations'
import { readIpa } from '../ipa/ipaThemes'

/**
 * The marks stay beside the row, so that savedQuotationRows can drop them and the CSV can still
 * read them.
 */
interface SavedQuotation {
  row: SavedQuotationRow
  flags: AnnotationFlags
}

/** In the order in which they were kept, whatever the order of the ids; without ids, all of them. */
async function savedQuotations(
  projectId: string,
  annotationIds: readonly string[] | null | undefined,
  options: DataFileOptions | null | undefined,
): Promise<SavedQuotation[]> {
  // The same filter goes to exportAnnotations and over the codes, PET, GET and theme put together
  // below.
  const filter = exportTextFilter(projectId, options)
  // Null or missing ids choose the whole quote bank, while an empty list chooses nothing. An id
  // outside the quote bank is passed over.
  const isChosen = ({ id, in_quote_bank }: Annotation) =>
    in_quote_bank && (annotationIds?.includes(id) ?? true)
  const quotations = await exportAnnotations(projectId, filter, isChosen)
  const codebook = listCodes(projectId)
  const groupOf = groupFinder(readIpa(projectId).pets)
  const codes = byId(codebook)
  // A code id that is no longer in the codebook yields an empty list and vanishes in flatMap,
  // leaving no stray separator. A strength of null is left out of the row altogether.
  return quotations.map(({ flags, strength, ...quotation }) => ({
    flags,
    row: {
      participant: quotation.who,
      transcript: quotation.where,
      line_number: quotation.line_number,
      timestamp: quotation.timestamp,
      speaker: quotation.speaker,
      quote: quotation.quote,
      codes: filter(quotation.code_ids.flatMap((id) => codes.get(id)?.name || []).join('; ')),
      pet: filter(quotation.pet),
      get: filter(groupOf(quotation)),
      theme: filter(themesOf([quotation], codebook).join('; ')),
      memo: quotation.memo,
      ...(strength !== null && { strength }),
    },
  }))
}

/** What a document of saved quotations shows. */
export const savedQuotationRows = async (
  ...request: Parameters<typeof savedQuotations>
): Promise<SavedQuotationRow[]> => (await savedQuotations(...request)).map(({ row }) => row)

/** The header of each mark's column; empty for what doesn't leave. */
const MARK_HEADERS: Record<keyof AnnotationFlags, string> = {
  strong_quote: 'Strong quote',
  negative_case: 'Negative case',
  writeup_candidate: 'Write-up candidate',
  needs_checking: 'Needs checking',
  identifying_risk: 'Identifying risk',
  key_phrase: '',
  uncertainty: '',
  favorite: '',
}

type Column = readonly [header: string, cell: (quotation: SavedQuotation) => Cell]

/**
 * The columns follow the order of the keys in MARK_HEADERS, and an empty header drops the mark.
 * Typing that record by every flag makes the compiler ask for a decision when a flag is added.
 */
const markColumns = (Object.keys(MARK_HEADERS) as (keyof AnnotationFlags)[])
  .filter((flag) => MARK_HEADERS[flag])
  .map((flag): Column => [MARK_HEADERS[flag], ({ flags }) => (flags[flag] ? 'yes' : '')])

/**
 * The order here is the order in the file. Header and cell sit in one pair, so a column can be
 * moved or removed without shifting the others.
 */
const COLUMNS: readonly Column[] = [
  ['Participant', ({ row }) => personSaying({ who: row.participant, where: row.transcript })],
  ['Transcript', ({ row }) => row.transcript],
  ['Line', ({ row }) => row.line_number],
  ['Timestamp', ({ row }) => spreadsheetTime(row.timestamp)],
  ['Speaker', ({ row }) => row.speaker],
  ['Quote', ({ row }) => row.quote],
  ['Codes', ({ row }) => row.codes],
  ['PET', ({ row }) => row.pet],
  ['GET', ({ row }) => row.get],
  ['Theme', ({ row }) => row.theme],
  ['Memo', ({ row }) => row.memo],
  ['Strength', ({ row }) => row.strength],
  ...markColumns,
]

export async function exportQuoteBankCsv(
  ...request: Parameters<typeof savedQuotations>
): Promise<string> {
  const rows = (await savedQuotations(...request)).map((quotation) =>
    COLUMNS.map(([, cell]) => cell(quotation)),
  )
  // With no quotations chosen, the table is just its header row.
  const table = [COLUMNS.map(([header]) => header), ...rows]
  const text = csvText(table, { quoteAll: false, lineEnd: '\n' })
  // The tuple holds the project id first and the options third; a change to the parameters of
  // savedQuotations must keep these positions.
  return writeExport(request[0], 'Saved quotations', 'csv', text, request[2])
}
