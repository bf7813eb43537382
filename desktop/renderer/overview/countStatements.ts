import type { Annotation } from '../../shared/coding/annotations'
import { caseStatements } from '../../shared/ipa/caseStatements'
import type { StatementTurn } from '../study/statementTurns'

/** The experiential statements of one interview. One that stands in its turn as well counts once. */
export const countStatements = (
  annotations: readonly Annotation[],
  interviewId: string,
  document: { segments: readonly StatementTurn[] } = { segments: [] },
): number =>
  caseStatements(
    document,
    annotations.filter(({ transcript_id }) => transcript_id === interviewId),
  ).length
