import type { Annotation } from '../coding/annotations'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { caseStatements } from './caseStatements'

/** What the statements of an interview are counted from: a fraction of its document. */
export type StatementTurn = Pick<
  TranscriptSegment,
  'id' | 'line_number' | 'text' | 'experiential_statement'
>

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
