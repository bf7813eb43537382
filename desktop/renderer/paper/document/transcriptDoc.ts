/*
 * Sets out a transcript turn by turn, as a table or as plain paragraphs. The style decides whether
 * line numbers, times and speakers are shown, and times also need a source that is timed. Both
 * builders get names and words through segmentSpeaker and segmentText, which choose between the
 * original and the anonymised ones, so anything new that shows a turn should go through them too.
 * Highlights are drawn in the table only.
 */
import type { ExportSegment, ExportTranscript } from '../../../shared/export/documentPayloads'
import type { PaperSource } from '../../../shared/paper/paper'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { Built, PaperCell, PaperParagraph, PaperStyle, PaperTable } from './documentModel'
import { highlighted } from './highlighted'
import {
  cell,
  cellPara,
  INK,
  label,
  para,
  paraBlocks,
  pictureRun,
  SOFT,
  tableBlocks,
  words,
} from './paragraphs'

/** Centimetres between the margins. */
const PORTRAIT_WIDTH = 16.4

/** Who speaks, and what is said, by the names that the document promises. */
export const segmentSpeaker = (segment: ExportSegment, anonymised: boolean): string =>
  (anonymised ? segment.anonymised_speaker : segment.speaker) ?? ''

/**
 * Where the anonymised words are missing the result is empty; it doesn't fall back on the original
 * ones, which would put them into an anonymised document. segmentSpeaker does the same with names.
 */
export const segmentText = (segment: ExportSegment, anonymised: boolean): string =>
  (anonymised ? segment.anonymised_text : segment.text) ?? ''

interface Column {
  header: string
  width: number
  cell: (segment: ExportSegment) => PaperCell
}

/** A row for each turn, the words given the room. */
export function transcriptDoc(source: PaperSource, style: PaperStyle): Built {
  const { segments, participant_pseudonym } = source.data as ExportTranscript
  const anonymised = source.variant === 'anonymised'
  const participant = participant_pseudonym.trim()

  function speakerCell(segment: ExportSegment): PaperCell {
    const name = segmentSpeaker(segment, anonymised)
    // Without a pseudonym for the participant nobody counts as asking, so all names are bold and
    // in ink. Otherwise a name that differs from it is soft.
    const asks = participant !== '' && name !== participant
    const look = asks ? { colour: SOFT } : { colour: INK, bold: true }
    const picture = pictureRun(source.description.pictures[name], 0.5)
    return cell('label', cellPara([...picture, label(name, look)]))
  }
  const small = (text: string) => cell('label', cellPara(label(text)))
  const columns: Column[] = []
  if (style.includeLineNumbers) {
    columns.push({ header: 'Line', width: 1.1, cell: (turn) => small(String(turn.line_number)) })
  }
  if (style.includeTimestamps && source.timed) {
    columns.push({ header: 'Time', width: 1.5, cell: (turn) => small(formatTimestamp(turn.start)) })
  }
  if (style.includeSpeakers) columns.push({ header: 'Speaker', width: 3.1, cell: speakerCell })
  // The words get what the other columns leave, so theirs has to be added last: 16.4 − (1.1 + 1.5
  // + 3.1) = 10.7 with all three, and the full 16.4 with none.
  const taken = columns.reduce((sum, { width }) => sum + width, 0)
  columns.push({
    header: 'Words',
    width: PORTRAIT_WIDTH - taken,
    cell: (turn) => {
      const marks = style.includeHighlights ? turn.highlights : []
      return cell('words', cellPara(highlighted(segmentText(turn, anonymised), marks)))
    },
  })
  const table: PaperTable = {
    id: 'turns',
    headers: columns.map(({ header }) => header),
    widths: columns.map(({ width }) => width),
  }
  const rows = segments.map((turn) => columns.map((column) => column.cell(turn)))
  return { blocks: tableBlocks(table, rows) }
}

/** A paragraph for each turn. */
export function plainTranscript(source: PaperSource, style: PaperStyle): Built {
  const { segments } = source.data as ExportTranscript
  const anonymised = source.variant === 'anonymised'
  return {
    blocks: paraBlocks(
      segments.map((turn): PaperParagraph => {
        const tabs = [
          ...(style.includeLineNumbers ? [{ text: String(turn.line_number), tab: 1.1 }] : []),
          ...(style.includeTimestamps && source.timed
            ? [{ text: formatTimestamp(turn.start), tab: 1.7 }]
            : []),
        ]
        const speaker = style.includeSpeakers ? segmentSpeaker(turn, anonymised) : ''
        // isLeftwards passes over bold runs and those with a tab, so the name and the numbers
        // don't decide the direction while the turn has words. The space is a run of its own
        // because the bold ends at the colon.
        const runs = [
          ...tabs,
          ...(speaker ? [words(`${speaker}:`, { bold: true }), words(' ')] : []),
          words(segmentText(turn, anonymised)),
        ]
        // Lines after the first hang as far in as the tabs reach, 1.1 + 1.7 = 2.8 with both, to
        // stand under the words and not under the numbers. Without tabs no hanging is set.
        const hanging = tabs.reduce((sum, { tab }) => sum + tab, 0)
        return para(runs, 'body', hanging > 0 ? { hanging } : {})
      }),
    ),
  }
}
