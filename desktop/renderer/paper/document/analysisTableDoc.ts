/*
 * Lays out an interview as a landscape table with one row for each turn, in a decorated and a
 * plain version. Both take the place, the notes and the wording from the same helpers, so they
 * differ in look rather than in content. The decorated one adds pictures, highlights and coloured
 * squares; the plain one puts everything into simple paragraphs. Cells are matched to columns by
 * position, so a row must follow the order of the headers.
 */
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import type { ExportSegment, ExportTranscript } from '../../../shared/export/documentPayloads'
import type { PaperSource } from '../../../shared/paper/paper'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { Built, PaperCell, PaperParagraph, PaperStyle, PaperTable } from './documentModel'
import { highlighted } from './highlighted'
import {
  cell,
  cellPara,
  joined,
  label,
  lines,
  pictureRun,
  SOFT,
  squareRun,
  tableBlocks,
  words,
} from './paragraphs'
import { segmentSpeaker, segmentText } from './transcriptDoc'

const NOTE =
  'The source on the left, the exploratory notes in the middle, the experiential statements on the right. A highlighted phrase and the coloured square beside its statement share one colour.'

/**
 * The note columns come from NOTE_KINDS but the widths are written out, so another kind of note
 * needs another width here and in PLAIN_TABLE.
 */
const TABLE: PaperTable = {
  id: 'analysis',
  headers: [
    'Turn',
    'Extract',
    ...NOTE_KINDS.map((kind) => NOTE_KIND_LABEL[kind]),
    'Experiential statements',
  ],
  widths: [2.5, 8.8, 3.6, 3.6, 3.6, 4],
}
/** In larger type, and between wider margins. */
const PLAIN_TABLE: PaperTable = { ...TABLE, widths: [3, 7.7, 3.4, 3.4, 3.4, 3.7] }

const texts = (all: readonly string[]): PaperCell =>
  cell('plain', ...all.map((text) => cellPara(words(text))))

/**
 * Goes through NOTE_KINDS as the headers do, which keeps each note under its own heading.
 */
const notes = (turn: ExportSegment): PaperCell[] =>
  NOTE_KINDS.map((kind) => texts(lines(turn[NOTE_FIELDS[kind]])))

/**
 * A time needs both the style's consent and a source that is timed; a part that is switched off is
 * passed on as false.
 */
const placeOf = (
  { line_number, start }: ExportSegment,
  { timed }: PaperSource,
  style: PaperStyle,
) =>
  joined(
    style.includeLineNumbers && `L${line_number}`,
    style.includeTimestamps && timed && formatTimestamp(start),
  )

/** An interview with its notes and statements side by side. */
export function analysisTableDoc(source: PaperSource, style: PaperStyle): Built {
  // The cast checks nothing at run time: the source has to be that of a transcript.
  const { segments } = source.data as ExportTranscript

  function turnCell(turn: ExportSegment): PaperCell {
    const place = placeOf(turn, source, style)
    // Pictures are looked up by the name as it is shown, so their keys have to follow the same
    // choice of anonymised or original names.
    const name = segmentSpeaker(turn, source.anonymised)
    const picture = pictureRun(source.description.pictures[name], 0.45)
    return cell(
      'label',
      ...(place ? [cellPara(label(place))] : []),
      ...(style.includeSpeakers && name
        ? [cellPara([...picture, label(name, { colour: SOFT })])]
        : []),
      ...(turn.in_quote_bank ? [cellPara(label('❝ saved'))] : []),
    )
  }
  const rows = segments.map((turn) => {
    const said = highlighted(segmentText(turn, source.anonymised), turn.highlights)
    return [turnCell(turn), cell('words', cellPara(said)), ...notes(turn), statementsCell(turn)]
  })
  return { landscape: true, note: NOTE, blocks: tableBlocks(TABLE, rows) }
}

function statementsCell({ statements, experiential_statement }: ExportSegment): PaperCell {
  // A turn without separate statements falls back to its single one, or to an empty text, so that
  // the column still gets its cell.
  if (statements.length === 0) return texts([experiential_statement ?? ''])
  // A statement and its coloured square share a paragraph; the theme it belongs to follows in a
  // second one, after an arrow.
  const paras = statements.flatMap(({ dot, text, pet }): PaperParagraph[] => [
    cellPara([...(dot ? [squareRun(dot)] : []), words(text)], { after: 3 }),
    ...(pet ? [cellPara(label(`→ ${pet}`, { colour: SOFT }), { after: 4 })] : []),
  ])
  return cell('plain', ...paras)
}

export function plainAnalysisTable(source: PaperSource, style: PaperStyle): Built {
  const { segments } = source.data as ExportTranscript
  const rows = segments.map((turn) => {
    const speaker = style.includeSpeakers ? segmentSpeaker(turn, source.anonymised) : ''
    // Parts that are switched off or missing are empty here and filtered out below, so they leave
    // no blank paragraphs.
    const about = [
      placeOf(turn, source, style),
      speaker,
      turn.in_quote_bank ? 'Saved quotation' : '',
    ]
    const statements = turn.statements.flatMap(({ text, pet }) =>
      pet ? [text, `→ ${pet}`] : [text],
    )
    return [
      texts(about.filter(Boolean)),
      texts([segmentText(turn, source.anonymised)]),
      ...notes(turn),
      texts(statements.length > 0 ? statements : [turn.experiential_statement ?? '']),
    ]
  })
  return { landscape: true, blocks: tableBlocks(PLAIN_TABLE, rows) }
}
