/*
 * Turns rows of evidence, subthemes and notes into paragraphs. For evidence there are two looks:
 * the styled one indents and fills quotations and puts a small source line under each, while the
 * plain one sets the source in brackets after the quotation. Both keep the order of statement,
 * quotation and commentary, skip what a row lacks, and take a missing list as empty.
 */
import type {
  AnalysisSection,
  EvidenceRow,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import type { PaperParagraph } from './documentModel'
import {
  bodyLines,
  bullet,
  joined,
  label,
  paperColour,
  para,
  pictureRun,
  squareRun,
  words,
} from './paragraphs'

export const quoted = (text: string): string => `“${text}”`

type Place = Pick<EvidenceRow, 'participant' | 'transcript' | 'line' | 'timestamp'>

/** Who said something, and where. */
export function sourceLine(
  { participant = '', transcript, line, timestamp }: Place,
  pictures: Record<string, string>,
  indent: number,
): PaperParagraph {
  // Parts that are empty, or a line of 0, drop out in joined: Ana, Interview 02 and 7 without a
  // time give “Ana · Interview 02 · L7”.
  const place = joined(participant, transcript, line && `L${line}`, timestamp)
  const runs = [...pictureRun(pictures[participant], 0.42), label(place)]
  return para(runs, 'body', { indent, after: 8 })
}

/** Statements with the quotations that they rest on, and what is said of them. */
export const evidenceParas = (
  rows: readonly EvidenceRow[] = [],
  pictures: Record<string, string>,
  indent: number,
): PaperParagraph[] =>
  rows.flatMap((row) => {
    const { statement, dot, quote, fill, whole, commentary } = row
    // Statement and quotation each hold on to the paragraph after them, so that a page break
    // doesn't part them from the source line, which has no such hold itself.
    const close = { after: 2, keepWithNext: true }
    const statementRuns = [...(dot ? [squareRun(dot)] : []), words(statement ?? '', { bold: true })]
    // A row marked whole gets no fill, even when it has a colour.
    const filled = fill && !whole ? { fill: paperColour(fill) } : {}
    const quoteRuns = [
      words('“', { italic: true }),
      words(quote ?? '', { italic: true, ...filled }),
      words('”', { italic: true }),
    ]
    return [
      ...(statement ? [para(statementRuns, 'body', { indent, ...close })] : []),
      ...(quote
        ? [
            para(quoteRuns, 'body', { indent: indent + 0.6, ...close }),
            sourceLine(row, pictures, indent + 0.6),
          ]
        : []),
      ...bodyLines(commentary),
    ]
  })

type Subtheme = NonNullable<AnalysisSection['subthemes']>[number]

export function subthemeLine({ name, divergent, pets }: Subtheme, prefix = ''): string {
  const line = `${prefix}${name}${divergent ? ' (divergent)' : ''}`
  // A divergent “Loss” with the pets A and B gives “Loss (divergent): A, B”.
  return pets.length > 0 ? `${line}: ${pets.join(', ')}` : line
}

export const subthemeParas = (subthemes: readonly Subtheme[] = []): PaperParagraph[] =>
  subthemes.length > 0
    ? [para(words('Subthemes'), 'h3'), ...subthemes.map((one) => bullet(subthemeLine(one)))]
    : []

/**
 * Blank lines are gone before the counting starts, so the bold name always goes to the first line
 * with words. A note that is blank throughout gives no paragraph, and its name isn't shown either.
 */
export const notesParas = (notes: readonly LabelledText[] = []): PaperParagraph[] =>
  notes.flatMap(([name, text]) =>
    bodyLines(text).map((line, at) =>
      at > 0 ? line : { ...line, runs: [words(`${name}: `, { bold: true }), ...line.runs] },
    ),
  )

/** For plain pages: where a quotation is from, in brackets. */
export function citation({ participant, transcript, line, timestamp }: Place): string {
  const parts = [participant, transcript, line && `line ${line}`, timestamp]
  const known = parts.filter(Boolean).join(', ')
  // When nothing is known this is an empty string and not a pair of brackets; plainQuote then adds
  // no source, and placeWithTheme opens a bracket of its own.
  return known && `(${known})`
}

export const plainQuote = (text: string, where: string): PaperParagraph =>
  para([words(quoted(text), { italic: true }), ...(where ? [words(` ${where}`)] : [])], 'quote')

/** On plain pages nothing is indented or coloured. */
export const plainEvidence = (rows: readonly EvidenceRow[] = []): PaperParagraph[] =>
  rows.flatMap((row) => [
    ...(row.statement
      ? [para(words(row.statement, { bold: true }), 'body', { keepWithNext: true })]
      : []),
    ...(row.quote ? [plainQuote(row.quote, citation(row))] : []),
    ...bodyLines(row.commentary),
  ])
