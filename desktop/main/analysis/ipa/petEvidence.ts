/*
 * Picks the quotations of one personal theme, sorts them by interview and line, and turns them
 * into rows without repeats. The sort must come first, as `shown` compares each row with the one
 * just before it.
 */
import { exportFills } from '../../../shared/coding/statementColors'
import type { EvidenceRow } from '../../../shared/export/documentPayloads'
import { isStatement } from '../../../shared/ipa/caseStatements'
import type { ResolvedQuotation } from '../coding/sourceEvidence'

const { compare } = new Intl.Collator()

/** What a personal theme rests on: each quotation once, with the statement that it supports. */
export function evidenceForPet(
  annotations: readonly ResolvedQuotation[],
  petName: string,
): EvidenceRow[] {
  const rows = annotations
    .filter(({ pet }) => pet === petName)
    .sort((a, b) => compare(a.where, b.where) || a.line_number - b.line_number)
  const seen = new Set<string>()
  let shown = ''
  return rows.flatMap((row): EvidenceRow[] => {
    const turn = `${row.transcript_id} ${row.line_number}`
    // Experiential annotations count by id, so two on the same words both stay. Others are one
    // when turn and quote agree.
    const identity = row.note_kind === 'experiential' ? row.id : `${turn} ${row.quote}`
    if (seen.has(identity)) return []
    seen.add(identity)
    const isOnTurn = (other: ResolvedQuotation) =>
      other.transcript_id === row.transcript_id && other.line_number === row.line_number
    // The row's own statement wins over another from its turn.
    const statement = [row, ...rows.filter(isOnTurn)].find(isStatement)?.note_text ?? ''
    // The turn is part of the key, so equal wording on another turn is shown again.
    const isShown = shown === `${turn} ${statement}`
    shown = `${turn} ${statement}`
    return [
      {
        statement: isShown ? '' : statement,
        quote: row.quote,
        participant: row.who,
        transcript: row.where,
        line: row.line_number,
        timestamp: row.timestamp,
        ...(isStatement(row) && row.color && exportFills(row.color)),
        whole: row.isWholeTurn,
      },
    ]
  })
}
