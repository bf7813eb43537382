import type { ExploratoryNoteKind } from '../coding/annotations'
import { isWholeTurnSpan, type StatementSpan } from '../coding/statementSpan'
import type { PlacedStatement } from './turnExtracts'

export interface PlacedNote extends StatementSpan {
  kind: ExploratoryNoteKind
}

/** Letters with the same notes on them, by kind. */
export interface NotedPiece extends StatementSpan {
  kinds: ExploratoryNoteKind[]
}

/** Letters under the same statements, which are drawn as one mark. */
interface MarkedRun extends StatementSpan {
  /** The first one gives the mark its colour. */
  statementIds: string[]
  pieces: NotedPiece[]
}

const covers =
  (inner: StatementSpan) =>
  ({ start, end }: StatementSpan): boolean =>
    start <= inner.start && end >= inner.end

/** A stretch of text, cut wherever one of the spans begins or ends. */
function cut({ start, end }: StatementSpan, spans: readonly StatementSpan[]): StatementSpan[] {
  const inside = spans
    .flatMap((span) => [span.start, span.end])
    .filter((at) => start < at && at < end)
  const points = [...new Set([start, ...inside, end])].sort((a, b) => a - b)
  return points.slice(1).map((to, index) => ({ start: points[index] as number, end: to }))
}

/**
 * A turn's text in runs without gaps. Statements on some of its words go before those on all of them, so that a short
 * one leads where a long one lies under it.
 */
export function markTurn(
  text: string,
  statements: readonly PlacedStatement[],
  notes: readonly PlacedNote[],
): MarkedRun[] {
  if (text === '') return []
  const inOrder = [...statements].sort(
    (a, b) =>
      Number(isWholeTurnSpan(a, text)) - Number(isWholeTurnSpan(b, text)) || a.start - b.start,
  )
  return cut({ start: 0, end: text.length }, statements).map((run) => ({
    ...run,
    statementIds: inOrder.filter(covers(run)).map(({ id }) => id),
    pieces: cut(run, notes).map((piece) => ({
      ...piece,
      kinds: [...new Set(notes.filter(covers(piece)).map(({ kind }) => kind))],
    })),
  }))
}
