import { setImmediate } from 'node:timers/promises'
import type { Annotation, QuotationPlace } from '../../../shared/coding/annotations'
import { byId } from '../../../shared/plain/byId'
import { getProjectDetail } from '../../store/projectDetail'
import { listAnnotations } from './annotations'
import { byInterview, latestSourceReader, sourceEvidenceReader } from './sourceEvidence'

/** Where the saved quotations stand now. One that can't be found keeps its line and has no time. */
export const quotationPlaces = (projectId: string): Promise<QuotationPlace[]> =>
  placesOf(
    projectId,
    listAnnotations(projectId).filter((one) => one.in_quote_bank),
  )

/** The same for every passage that can have been recorded. */
export function recordedPlaces(projectId: string): Promise<QuotationPlace[]> {
  const interviews = byId(getProjectDetail(projectId).transcripts)
  return placesOf(
    projectId,
    listAnnotations(projectId).filter((one) => interviews.get(one.transcript_id)?.audio_file_id),
  )
}

async function placesOf(
  projectId: string,
  quotations: readonly Annotation[],
): Promise<QuotationPlace[]> {
  const find = sourceEvidenceReader(projectId, latestSourceReader(projectId))
  const places = new Map<Annotation, QuotationPlace>()
  for (const quotation of byInterview(quotations)) {
    places.set(quotation, placeOf(quotation, find))
    // A hundred interviews take seconds to read: others are answered in between.
    await setImmediate()
  }
  return quotations.flatMap((quotation) => places.get(quotation) ?? [])
}

function placeOf(quotation: Annotation, find: (quotation: Annotation) => Annotation) {
  try {
    const { id, line_number, timestamp } = find(quotation)
    return { id, line_number, timestamp, found: true }
  } catch {
    return { id: quotation.id, line_number: quotation.line_number, timestamp: '', found: false }
  }
}
