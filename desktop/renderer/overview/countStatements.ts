import type { Annotation } from '../../shared/coding/annotations'
import { turnFinder } from '../../shared/coding/turnFinder'
import { isStatement } from '../../shared/ipa/caseStatements'
import type { StatementTurn } from '../study/statementTurns'

/** The experiential statements of one interview. One that stands in its turn as well counts once. */
export function countStatements(
  annotations: readonly Annotation[],
  interviewId: string,
  document?: { segments: readonly StatementTurn[] },
): number {
  const noted = annotations.filter(
    (annotation) => annotation.transcript_id === interviewId && isStatement(annotation),
  )
  if (!document) return noted.length
  const notedTurns = new Set(noted.map(turnFinder(document.segments)))
  const inTurns = document.segments.filter(
    (turn) => turn.experiential_statement.trim() && !notedTurns.has(turn),
  )
  return noted.length + inTurns.length
}
