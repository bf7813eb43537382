/*
 * Sets out saved quotations as a landscape table or as plain paragraphs. Both take the
 * researcher's own entries, with their names and order, from NOTED: the table drops a column that
 * is empty in all rows, while plain pages drop an entry wherever a row lacks it. The table's
 * widths are worked out from the columns that remain and add up to LANDSCAPE_WIDTH.
 */
import type { SavedQuotationRow } from '../../../shared/export/documentPayloads'
import type { PaperSource } from '../../../shared/paper/paper'
import type { Built, PaperParagraph, PaperTable } from './documentModel'
import { citation, plainQuote, quoted } from './evidence'
import {
  cell,
  cellPara,
  INK,
  joined,
  label,
  para,
  paraBlocks,
  pictureRun,
  tableBlocks,
  words,
} from './paragraphs'

/** Centimetres between the margins. */
const LANDSCAPE_WIDTH = 26.1
const SOURCE_WIDTH = 4.4

/** Of what quotation and memo have between them. */
const MEMO_SHARE = 0.4

/**
 * What the researcher may have noted of a quotation; a column that nobody filled is left out. Beside all the others,
 * each is as narrow as it can be.
 */
const NOTED = [
  { header: 'Codes', field: 'codes', width: 2.5, least: 2.5 },
  { header: 'Personal theme', field: 'pet', width: 2.8, least: 2.6 },
  { header: 'Group theme', field: 'get', width: 2.8, least: 2.4 },
  { header: 'Theme', field: 'theme', width: 2.8, least: 2 },
  { header: 'Memo', field: 'memo', width: 0, least: 2.5 },
  { header: 'Strength', field: 'strength', width: 2.3, least: 2.3 },
] as const

/**
 * Null and undefined become an empty string, which counts as not filled in; a number becomes text,
 * so even 0 would count as filled.
 */
const entryIn = (row: SavedQuotationRow, field: (typeof NOTED)[number]['field']) =>
  String(row[field] ?? '')

export function quotationsDoc(source: PaperSource): Built {
  const quotations = source.data as SavedQuotationRow[]
  const filled = NOTED.filter(({ field }) => quotations.some((row) => entryIn(row, field)))
  const isFull = filled.length === NOTED.length
  const noted = filled.map((column) => (isFull ? { ...column, width: column.least } : column))
  const taken = noted.reduce((sum, { width }) => sum + width, SOURCE_WIDTH)
  const rest = LANDSCAPE_WIDTH - taken
  // A width of 0 marks the memo as sharing what is left. With only codes and memo, 26.1 − 6.9
  // leaves 19.2: 7.68 for the memo and 11.52 for the quotation. With all six columns the memo has
  // its least width of 2.5 instead, and the quotation gets the whole rest, 7.4.
  const memo = noted.some(({ width }) => width === 0) ? rest * MEMO_SHARE : 0
  const table: PaperTable = {
    id: 'quotations',
    headers: ['Source', 'Quotation', ...noted.map(({ header }) => header)],
    widths: [SOURCE_WIDTH, rest - memo, ...noted.map(({ width }) => width || memo)],
  }
  const rows = quotations.map((row) => {
    const { participant, transcript, line_number, timestamp, quote } = row
    const picture = pictureRun(source.description.pictures[participant], 0.45)
    const place = joined(transcript, line_number && `L${line_number}`, timestamp)
    const who = cellPara([...picture, label(participant, { colour: INK, bold: true })])
    // Cells must stand in the order of headers and widths, which is why all three go through
    // noted. Without a participant the source cell has only the line for the place.
    return [
      cell('label', ...(participant ? [who] : []), cellPara(label(place))),
      cell('words', cellPara(words(quoted(quote)))),
      ...noted.map(({ field }) => cell('plain', cellPara(words(entryIn(row, field))))),
    ]
  })
  return { landscape: true, blocks: tableBlocks(table, rows) }
}

export function plainQuotations(source: PaperSource): Built {
  const paras = (source.data as SavedQuotationRow[]).flatMap((row): PaperParagraph[] => {
    const noted = NOTED.filter(({ field }) => entryIn(row, field))
      .map(({ header, field }) => `${header}: ${entryIn(row, field)}`)
      .join('; ')
    // citation reads line, which these rows call line_number.
    const quotation = plainQuote(row.quote, citation({ ...row, line: row.line_number }))
    // What is noted stands closer to its own quotation than to the next one.
    return noted
      ? [{ ...quotation, after: 2, keepWithNext: true }, para(words(noted))]
      : [quotation]
  })
  return { blocks: paraBlocks(paras) }
}
