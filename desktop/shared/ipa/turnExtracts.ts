import { type Annotation, WRITTEN_ON_EXTRACT } from '../coding/annotations'
import { isWholeTurnSpan, resolveStatementSpan, type StatementSpan } from '../coding/statementSpan'
import { turnFinder } from '../coding/turnFinder'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { isStatement } from './caseStatements'

// Questions about the extracts of one turn, in the order in which they were saved.

type Extracts = readonly Annotation[]
type Turn = Pick<TranscriptSegment, 'id' | 'line_number' | 'text'>

/** The extracts of an interview by the id of the turn that they stand on now. */
export function extractsByTurn(
  annotations: Extracts,
  transcriptId: string,
  turns: readonly Turn[],
): Record<string, Annotation[]> {
  const turnOf = turnFinder(turns)
  const found: Record<string, Annotation[]> = {}
  for (const extract of annotations) {
    const turn = extract.transcript_id === transcriptId ? turnOf(extract) : undefined
    if (!turn) continue
    found[turn.id] ??= []
    found[turn.id]?.push(extract)
  }
  return found
}

/** Those on the whole turn come first, then the others by their first word. */
export const statementsOn = (extracts: Extracts): Annotation[] =>
  extracts.filter(isStatement).sort((a, b) => (a.quote_start ?? -1) - (b.quote_start ?? -1))

export interface PlacedStatement extends StatementSpan {
  id: string
}

/** Where statements stand in a turn's text; those whose words are gone are left out. */
export const statementSpans = (statements: Extracts, text: string): PlacedStatement[] =>
  statements.flatMap((statement) => {
    const span = resolveStatementSpan(statement, text)
    return span ? [{ id: statement.id, ...span }] : []
  })

/** What an extract is about. None when its words are gone. */
function wordsOf(extract: Annotation, { text }: Pick<Turn, 'text'>): 'all' | 'some' | undefined {
  const span = resolveStatementSpan(extract, text)
  return span && (isWholeTurnSpan(span, text) ? 'all' : 'some')
}

export const isOnWholeTurn = (extract: Annotation, turn: Pick<Turn, 'text'>): boolean =>
  wordsOf(extract, turn) === 'all'

export const isOnSomeWords = (extract: Annotation, turn: Pick<Turn, 'text'>): boolean =>
  wordsOf(extract, turn) === 'some'

/** Whether an extract links its turn to a personal theme, and with it a statement that has no record. */
export const linksTurn = ({ pet, note_kind }: Readonly<Annotation>): boolean =>
  Boolean(pet) && note_kind !== 'experiential'

/** The extract that links a turn as a whole to a personal theme. */
export const themedExtract = (extracts: Extracts): Annotation | undefined =>
  extracts.find(linksTurn)

/** The extract that a turn's memo stands on: the first that has one, else the first. */
export const memoedExtract = (extracts: Extracts): Annotation | undefined =>
  extracts.find(({ memo }) => memo.trim()) ?? extracts[0]

/** The extract to link a turn with: what it says is about nothing but its words. */
export const plainExtractOf = (extracts: Extracts, turn: Pick<Turn, 'text'>) =>
  extracts.find((extract) => extract.note_kind === 'none' && isOnWholeTurn(extract, turn))

/** Whether an extract says nothing beyond its statement or note: it goes with that. */
export const isPureNote = (extract: Annotation): boolean => {
  const { in_quote_bank, code_ids, flags } = extract
  const says = WRITTEN_ON_EXTRACT.some((field) => field !== 'note_text' && extract[field].trim())
  return !says && !in_quote_bank && code_ids.length === 0 && !Object.values(flags).includes(true)
}
