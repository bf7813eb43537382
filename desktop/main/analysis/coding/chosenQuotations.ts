import { setImmediate } from 'node:timers/promises'
import type { EvidenceRow } from '../../../shared/export/documentPayloads'
import { quotedWords, type TextFilter } from './exportAnnotations'
import { extractsById } from './extractsById'
import {
  byInterview,
  latestSourceReader,
  type QuotationInTurn,
  sourceEvidenceReader,
} from './sourceEvidence'

export type QuotationRow = Required<
  Pick<EvidenceRow, 'id' | 'quote' | 'participant' | 'transcript' | 'line' | 'timestamp'>
>

/**
 * Finds extracts again in their interviews, for a document that quotes them by id. It takes a while,
 * and others are answered in between; what can't be found is refused once the document comes to it.
 */
export async function chosenQuotations(
  projectId: string,
  ids: Iterable<string>,
  filter: TextFilter,
): Promise<(id: string) => QuotationRow | undefined> {
  const readSource = latestSourceReader(projectId)
  const find = sourceEvidenceReader(projectId, readSource, filter.pseudonymises)
  const extracts = extractsById(projectId)
  const chosen = [...new Set(ids)].flatMap((id) => extracts.get(id) ?? [])
  const rows = new Map<string, () => QuotationRow>()
  for (const extract of byInterview(chosen)) {
    const row = attempt(() => quotationRow(find(extract), filter))
    rows.set(extract.id, row)
    await setImmediate()
  }
  return (id) => rows.get(id)?.()
}

/** Does it now, and gives the result or the failure whenever it is asked for. */
function attempt<Result>(run: () => Result): () => Result {
  try {
    const result = run()
    return () => result
  } catch (error) {
    return () => {
      throw error
    }
  }
}

function quotationRow(quotation: QuotationInTurn, filter: TextFilter): QuotationRow {
  const { turn_text, quote_start, quote_end } = quotation
  return {
    id: quotation.id,
    quote: quotedWords(turn_text, quote_start, quote_end, filter),
    participant: filter(quotation.who),
    transcript: filter(quotation.where),
    line: quotation.line_number,
    timestamp: quotation.timestamp,
  }
}

/** A paragraph of the researcher's own among the quotations. */
export const paragraphRow = (commentary: string): EvidenceRow => ({
  id: '',
  quote: '',
  participant: '',
  transcript: '',
  line: 0,
  timestamp: '',
  commentary,
})
