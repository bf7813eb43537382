/*
 * Builds the table of experiential statements of a study and hands it to `writeIpaTable`. Passages
 * are read through one shared source reader and grouped by interview. `statementRows` makes the
 * cells of each interview, and the export puts the participant in front. Names are replaced cell
 * by cell as the rows are built, so whatever is added to a row has to pass the filter there
 * exactly once.
 */
import { setImmediate } from 'node:timers/promises'
import { isWholeTurnSpan } from '../../../shared/coding/statementSpan'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { isStatement, keptStatement } from '../../../shared/ipa/caseStatements'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import { byId } from '../../../shared/plain/byId'
import { personSaying } from '../../../shared/speakers/whoSays'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { Cell } from '../../export/csvText'
import { interviewCheck } from '../../export/interviewCheck'
import { withShownTitles } from '../../export/interviewLabel'
import { saidByInExport } from '../../export/nameCheck'
import { spreadsheetTime } from '../../export/spreadsheetTime'
import { projectDetailForScreens } from '../../store/projectDetail'
import { listAnnotations } from '../coding/annotations'
import {
  annotationExporter,
  exportTextFilter,
  quotedWords,
  type TextFilter,
  textFilter,
} from '../coding/exportAnnotations'
import {
  latestSourceReader,
  type ResolvedQuotation,
  type Source,
  type SourceReader,
} from '../coding/sourceEvidence'
import { writeIpaTable } from './ipaTables'
import { listIpa } from './ipaThemes'

/**
 * The order binds both kinds of row: the participant comes from `exportStatementsCsv`, the other
 * eight cells from `statementRows`. A new column needs a cell in `notedRows` and in `keptRows`.
 */
const HEADER = [
  'Participant',
  'Transcript',
  'Line',
  'Timestamp',
  'Extract',
  'Phrase',
  'Experiential statement',
  'PET',
  'GET',
]
const WHOLE_TURN = '(whole turn)'

/** Every experiential statement with its words and their turn, interview by interview. */
export async function exportStatementsCsv(
  projectId: string,
  options: DataFileOptions | null | undefined,
): Promise<string> {
  const filter = exportTextFilter(projectId, options)
  const readSource = latestSourceReader(projectId)
  // Each cell is filtered once, in its row: a text that went through twice could change twice.
  const exportOne = annotationExporter(projectId, textFilter(), readSource)
  // A statement needs no theme to be exported. Passages of another kind come along only with a
  // theme, because `keptStatement` is given all passages of a turn.
  const extracts = listAnnotations(projectId).filter(
    ({ note_kind, pet }) => note_kind === 'experiential' || Boolean(pet),
  )
  const groupOf = groupFinder(listIpa(projectId).pets)
  const study = withShownTitles(projectDetailForScreens(projectId), filter.pseudonymises)
  const saidBy = saidByInExport(projectId, filter.pseudonymises)
  const check = interviewCheck(projectId, filter.pseudonymises)
  const rows: Cell[][] = []
  const interviews = byId(study.transcripts)
  // One whose interview is missing is refused.
  extracts.filter(({ transcript_id }) => !interviews.has(transcript_id)).forEach(exportOne)
  for (const interview of study.transcripts) {
    // An error from `exportOne` ends the whole export, whereas one from the reading below only
    // skips the interview.
    const own = extracts
      .filter(({ transcript_id }) => transcript_id === interview.id)
      .map(exportOne)
    const source = readIfPossible(readSource, interview.id)
    const statements = source ? statementRows(interview, source, own, groupOf, filter) : []
    // Only an interview that adds rows is checked, so one without statements has no say in the
    // export.
    if (source && statements.length > 0) check(interview.id, source.document)
    for (const { turn, cells } of statements) {
      rows.push([filter(personSaying(saidBy(turn, interview))), ...cells])
    }
    // Gives the event loop a turn after each interview, so that a long study doesn't block the
    // main process from start to end.
    await setImmediate()
  }
  const label = 'Experiential statements'
  return writeIpaTable(
    projectId,
    label,
    [HEADER, ...rows],
    'experiential statements exported',
    options,
  )
}

/** An interview without extracts may be damaged: the others are exported all the same. */
function readIfPossible(readSource: SourceReader, transcriptId: string): Source | undefined {
  try {
    return readSource(transcriptId)
  } catch {
    return undefined
  }
}

/** First the statements on chosen words, then those that only their turns hold. */
function statementRows(
  { title, audio_file_id }: TranscriptMeta,
  { document, findTurn }: Source,
  extracts: readonly ResolvedQuotation[],
  groupOf: ReturnType<typeof groupFinder>,
  filter: TextFilter,
): { turn: Pick<TranscriptSegment, 'speaker'>; cells: Cell[] }[] {
  const themeOf = (made: { pet: string }): Cell[] => [made.pet, groupOf(made)]
  // Only strings are filtered. Line numbers stay numbers.
  const shown = (cells: readonly Cell[]) =>
    cells.map((cell) => (typeof cell === 'string' ? filter(cell) : cell))
  const noted = extracts
    .filter(isStatement)
    .sort((a, b) => a.line_number - b.line_number || a.quote_start - b.quote_start)
  const notedRows = noted.map((statement) => {
    const { line_number, timestamp, quote_start, quote_end, note_text } = statement
    const turn = findTurn(statement)
    // When the turn isn't found, the extract cell is empty and the statement itself tells the
    // speaker.
    const text = turn?.text ?? ''
    const isWhole = isWholeTurnSpan({ start: quote_start, end: quote_end }, text)
    const phrase = isWhole ? WHOLE_TURN : quotedWords(text, quote_start, quote_end, filter)
    const place = shown([title, line_number, spreadsheetTime(timestamp), text])
    const made = shown([note_text.trim(), ...themeOf(statement)])
    // The phrase is put in beside the filtered cells, not among them: `quotedWords` has already
    // been given the filter.
    return { turn: turn ?? statement, cells: [...place, phrase, ...made] }
  })
  const keptRows = document.segments.flatMap((turn) => {
    const { line_number, start, text } = turn
    const here = extracts.filter((extract) => extract.line_number === line_number)
    // Without a recording the cell stays empty instead of giving the turn's start.
    const time = audio_file_id ? spreadsheetTime(start) : ''
    return keptStatement(turn, here).map((kept) => ({
      turn,
      cells: shown([title, line_number, time, text, WHOLE_TURN, kept.text, ...themeOf(kept)]),
    }))
  })
  return [...notedRows, ...keptRows]
}
