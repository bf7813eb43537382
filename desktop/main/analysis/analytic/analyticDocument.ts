/*
 * Turns stored notes and extract ids into the sections of an exported analysis. The helpers take
 * what they need from one `AnalyticDocument`, which holds the state, the study, the text filter
 * and the quotations found beforehand. `section` joins a heading, its written notes and its
 * quotations; a missing quotation ends the export instead of leaving a gap.
 */
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import type { Annotation } from '../../../shared/coding/annotations'
import type { AnalysisSection, LabelledText } from '../../../shared/export/documentPayloads'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { QuotationRow } from '../coding/chosenQuotations'
import type { TextFilter } from '../coding/exportAnnotations'
import { assert } from '../studio/recordChecks'

/** What the sections of an exported analysis are made from. */
export interface AnalyticDocument {
  state: AnalyticState
  study: ProjectDetail
  filter: TextFilter
  extracts: ReadonlyMap<string, Annotation>
  /** Refuses an interview that can't be read. */
  readInterview(transcriptId: string): unknown
  quotation(extractId: string): QuotationRow | undefined
}

/** Texts come as they are stored, and go through the filter here, once. Blank notes are left out. */
export const section = (
  document: AnalyticDocument,
  heading: string,
  notes: readonly LabelledText[],
  extractIds: readonly string[] = [],
): AnalysisSection => ({
  heading: document.filter(heading),
  notes: writtenNotes(document, notes),
  evidence: extractIds.map((id) => chosenQuotation(document, id)),
})

/**
 * The blank test trims, but the text that is kept isn't trimmed: " Wet. " goes to the filter with
 * its spaces, while " " drops the note together with its label.
 */
export const writtenNotes = (
  { filter }: AnalyticDocument,
  notes: readonly LabelledText[],
): LabelledText[] => notes.flatMap(([label, text]) => (text.trim() ? [[label, filter(text)]] : []))

export function chosenQuotation({ quotation }: AnalyticDocument, id: string): QuotationRow {
  const row = quotation(id)
  assert(row, 'A chosen quotation is no longer available. Review its source link before exporting.')
  return row
}

export const named = <Item extends { id: string }>(
  items: readonly Item[],
  nameOf: (item: Item) => string,
): ReadonlyMap<string, { name: string }> =>
  new Map(items.map((item) => [item.id, { name: nameOf(item) }]))

/**
 * Keeps the order of the ids. An interview that is gone or has an empty title still takes its
 * place, as "Interview".
 */
export const interviewTitles = ({ study }: AnalyticDocument, ids: readonly string[] = []): string =>
  ids
    .map((id) => study.transcripts.find((interview) => interview.id === id)?.title || 'Interview')
    .join('; ')
