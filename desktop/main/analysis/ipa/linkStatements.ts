import type { Annotation } from '../../../shared/coding/annotations'
import { type CaseStatement, caseStatements } from '../../../shared/ipa/caseStatements'
import {
  ANNOTATIONS_FILE,
  ARRANGEMENTS_FILE,
  AUDIT_TRAIL_FILE,
  IPA_FILE,
} from '../../../shared/study/analysisFileNames'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { patchRecord } from '../../store/storedRecords'
import { sharedTranscript } from '../../store/transcriptDocuments'
import type { ChangingStudy } from '../../store/writeRecords'
import { listAnnotations, newAnnotation, writeAnnotations } from '../coding/annotations'
import { newExtract } from '../coding/newExtract'
import { assertCase, remapSavedStatements } from './caseArrangements'

/** What sorting statements and themes may change, all of it or nothing. */
export const CASE_FILES = [ARRANGEMENTS_FILE, IPA_FILE, ANNOTATIONS_FILE, AUDIT_TRAIL_FILE]

export interface Case {
  interview: TranscriptMeta
  document: Readonly<TranscriptDocument>
  /** By key. */
  statements: ReadonlyMap<string, CaseStatement>
}

export function readCase(projectId: string, transcriptId: string): Case {
  const interview = assertCase(projectId, transcriptId)
  const document = sharedTranscript(projectId, transcriptId)
  const annotations = listAnnotations(projectId).filter((one) => one.transcript_id === transcriptId)
  const statements = caseStatements(document, annotations)
  return { interview, document, statements: new Map(statements.map((one) => [one.key, one])) }
}

/** A statement that still has its turn, or the refusal. */
export function findStatement({ statements }: Case, key: string, refusal: string): CaseStatement {
  const statement = statements.get(key)
  if (!statement?.segment_id) throw new Error(refusal)
  return statement
}

interface ThemeLink {
  statement: CaseStatement
  /** Name of the personal theme; empty for none. */
  pet: string
}

/**
 * Puts statements into personal themes. One that was kept in its turn becomes an extract for it, and
 * the turn stays as it is. Answers the extracts in the order of the links, the new ones marked.
 */
export function linkStatements(
  projectId: ChangingStudy,
  { interview, document }: Case,
  links: readonly ThemeLink[],
): { extract: Annotation; isNew: boolean }[] {
  const annotations = [...listAnnotations(projectId)]
  const linked = links.map(({ statement, pet }) => {
    const index = annotations.findIndex(({ id }) => id === statement.annotation_id)
    const stored = annotations[index]
    const extract = stored
      ? patchRecord(stored, { pet })
      : newAnnotation(statementExtract(interview, document, statement, pet))
    annotations.splice(stored ? index : annotations.length, 1, extract)
    return { extract, isNew: !stored }
  })
  writeAnnotations(projectId, annotations)
  const newKeys = linked.flatMap(({ extract, isNew }, index) =>
    isNew ? [[links[index]?.statement.key ?? '', extract.id] as const] : [],
  )
  if (newKeys.length > 0) remapSavedStatements(projectId, interview.id, newKeys)
  return linked
}

function statementExtract(
  interview: TranscriptMeta,
  document: TranscriptDocument,
  statement: CaseStatement,
  pet: string,
) {
  const turn = document.segments.find(({ id }) => id === statement.segment_id) as TranscriptSegment
  return {
    ...newExtract(interview, document, turn, { start: 0, end: turn.text.length }),
    transcript_title: interview.title || 'Interview',
    pet,
    note_kind: 'experiential' as const,
    note_text: statement.text,
  }
}
