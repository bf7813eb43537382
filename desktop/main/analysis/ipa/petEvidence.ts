import { exportFills } from '../../../shared/coding/statementColors'
import { isWholeTurnSpan } from '../../../shared/coding/statementSpan'
import type { EvidenceRow } from '../../../shared/export/documentPayloads'
import { isStatement } from '../../../shared/ipa/caseStatements'
import type { ResolvedQuotation } from '../coding/sourceEvidence'

/** What is said in a turn, by its line. */
export type TurnText = (transcriptId: string, line: number) => string

const { compare } = new Intl.Collator()

/** What a personal theme rests on: each quotation once, with the statement that it supports. */
export function evidenceForPet(
  annotations: readonly ResolvedQuotation[],
  petName: string,
  turnText: TurnText,
): EvidenceRow[] {
  const rows = annotations
    .filter(({ pet }) => pet === petName)
    .sort((a, b) => compare(a.where, b.where) || a.line_number - b.line_number)
  const seen = new Set<string>()
  let shown = ''
  return rows.flatMap((row): EvidenceRow[] => {
    const turn = `${row.transcript_id} ${row.line_number}`
    const identity = row.note_kind === 'experiential' ? row.id : `${turn} ${row.quote}`
    if (seen.has(identity)) return []
    seen.add(identity)
    const isOnTurn = (other: ResolvedQuotation) =>
      other.transcript_id === row.transcript_id && other.line_number === row.line_number
    const statement = [row, ...rows.filter(isOnTurn)].find(isStatement)?.note_text ?? ''
    const isShown = shown === `${turn} ${statement}`
    shown = `${turn} ${statement}`
    const text = turnText(row.transcript_id, row.line_number)
    return [
      {
        statement: isShown ? '' : statement,
        quote: row.quote,
        participant: row.who,
        transcript: row.where,
        line: row.line_number,
        timestamp: row.timestamp,
        ...(isStatement(row) && row.color && exportFills(row.color)),
        whole: isWholeTurnSpan({ start: row.quote_start, end: row.quote_end }, text),
      },
    ]
  })
}
