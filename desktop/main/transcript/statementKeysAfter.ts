import type { Annotation } from '../../shared/coding/annotations'
import { caseStatements, movedKeys } from '../../shared/ipa/caseStatements'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { listAnnotations } from '../analysis/coding/annotations'
import { listArrangements } from '../analysis/ipa/caseArrangements'
import { logFailure } from '../store/logFailure'
import { sharedTranscript } from '../store/transcriptDocuments'

/**
 * The new keys of an interview's statements in its arrangements, which know those without a record by their turn. Damaged
 * arrangements must not keep the interview from being saved.
 */
export function statementKeysAfter(
  projectId: string,
  transcriptId: string,
  after: TranscriptDocument,
  extracts: readonly Annotation[] | undefined,
): [from: string, to: string][] {
  try {
    if (listArrangements(projectId, transcriptId).length === 0) return []
    const statementsIn = (document: Readonly<TranscriptDocument>, all: readonly Annotation[]) =>
      caseStatements(
        document,
        all.filter((extract) => extract.transcript_id === transcriptId),
      )
    const stored = listAnnotations(projectId)
    return movedKeys(
      statementsIn(sharedTranscript(projectId, transcriptId), stored),
      statementsIn(after, extracts ?? stored),
    )
  } catch (error) {
    logFailure(`The arrangements of interview ${transcriptId} could not follow it`, error)
    return []
  }
}
