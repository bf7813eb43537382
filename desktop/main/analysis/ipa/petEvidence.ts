import type { Annotation } from '../../../shared/coding/annotations'
import { exportFills } from '../../../shared/coding/statementColors'
import type { EvidenceRow } from '../../../shared/export/documentPayloads'
import { isStatement } from '../../../shared/ipa/caseStatements'

/** How long the text of a turn is, by its line; nothing when that is not known. */
export type TurnLength = (transcriptId: string, line: number) => number | undefined

const { compare } = new Intl.Collator()

/** What a personal theme rests on: each quotation once, with the statement that it supports. */
export function evidenceForPet(
  annotations: readonly Annotation[],
  petName: string,
  turnLength: TurnLength,
): EvidenceRow[] {
  const rows = annotations
    .filter(({ pet }) => pet === petName)
    .sort(
      (a, b) =>
        compare(a.transcript_title ?? '', b.transcript_title ?? '') ||
        a.line_number - b.line_number,
    )
  const seen = new Set<string>()
  let shown = ''
  return rows.flatMap((row): EvidenceRow[] => {
    const turn = `${row.transcript_id} ${row.line_number}`
    const identity = row.note_kind === 'experiential' ? row.id : `${turn} ${row.quote}`
    if (seen.has(identity)) return []
    seen.add(identity)
    const isOnTurn = (other: Annotation) =>
      other.transcript_id === row.transcript_id && other.line_number === row.line_number
    const statement = [row, ...rows.filter(isOnTurn)].find(isStatement)?.note_text ?? ''
    const isShown = shown === `${turn} ${statement}`
    shown = `${turn} ${statement}`
    const length = turnLength(row.transcript_id, row.line_number) ?? row.quote_end
    return [
      {
        statement: isShown ? '' : statement,
        quote: row.quote,
        participant: row.participant_pseudonym,
        transcript: row.transcript_title,
        line: row.line_number,
        timestamp: row.timestamp,
        ...(isStatement(row) && row.color && exportFills(row.color)),
        whole: row.quote_start === undefined || (row.quote_start === 0 && row.quote_end === length),
      },
    ]
  })
}
