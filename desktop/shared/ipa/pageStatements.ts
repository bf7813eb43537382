import type { Annotation } from '../coding/annotations'
import type { MarkRange } from '../coding/passageFragments'
import { statementFill } from '../coding/statementColors'
import { resolveStatementSpan, type StatementSpan } from '../coding/statementSpan'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { ownStatement } from './ownStatement'
import type { PageNote } from './pageNotes'
import { isOnWholeTurn, statementsOn } from './turnExtracts'

/** An experiential statement as it stands beside its turn. It is about some words, about all, or about words that are gone. */
export interface PageStatement {
  /** The id of its record; "segment:" and the turn's id for the statement that stands in the turn alone. */
  key: string
  annotation?: Annotation
  text: string
  colour: string
  span?: StatementSpan
  whole: boolean
  lost: boolean
}

/** The statements on a turn, given its extracts, and what its own field says beside them. */
export function pageStatements(
  turn: Pick<TranscriptSegment, 'id' | 'text' | 'experiential_statement'>,
  extracts: readonly Annotation[],
): PageStatement[] {
  const noted = statementsOn(extracts).map((annotation): PageStatement => {
    const span = resolveStatementSpan(annotation, turn.text)
    const whole = isOnWholeTurn(annotation, turn)
    return {
      key: annotation.id,
      annotation,
      text: annotation.note_text.trim(),
      colour: statementFill(annotation.color),
      span: whole ? undefined : span,
      whole,
      lost: !span,
    }
  })
  const copies = noted.map(({ text }) => text)
  const text = ownStatement(turn.experiential_statement, copies)
  if (!text) return noted
  const own = { key: `segment:${turn.id}`, text, colour: statementFill(), whole: true, lost: false }
  return [...noted, own]
}

/** What is drawn on the words of a turn. */
export const pageRanges = (
  statements: readonly PageStatement[],
  notes: readonly PageNote[],
): MarkRange[] => [
  ...statements.flatMap(({ key, span }) =>
    span ? [{ id: key, ...span, codeIds: [key], kind: 'code' }] : [],
  ),
  ...notes.flatMap(({ key, span }) => (span ? [{ id: key, ...span, kind: 'note' }] : [])),
]
