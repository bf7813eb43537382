import { statSync } from 'node:fs'
import { setImmediate } from 'node:timers/promises'
import type { Annotation, QuotationPlace } from '../../../shared/coding/annotations'
import { byId } from '../../../shared/plain/byId'
import { listTranscripts } from '../../store/interviews'
import { unlessMissing } from '../../store/jsonFiles'
import { transcriptAbsolutePath } from '../../store/transcriptDocuments'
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
  const interviews = byId(listTranscripts(projectId))
  return placesOf(
    projectId,
    listAnnotations(projectId).filter((one) => interviews.get(one.transcript_id)?.audio_file_id),
  )
}

/** Those of the study that was looked at last, each with what it was found by. */
let known = { projectId: '', places: new Map<string, { by: string; place: QuotationPlace }>() }

async function placesOf(
  projectId: string,
  quotations: readonly Annotation[],
): Promise<QuotationPlace[]> {
  if (known.projectId !== projectId) known = { projectId, places: new Map() }
  const { places: remembered } = known
  const files = interviewFiles(projectId)
  const find = sourceEvidenceReader(projectId, latestSourceReader(projectId))
  const places = new Map<Annotation, QuotationPlace>()
  for (const quotation of byInterview(quotations)) {
    const { id, transcript_id, segment_id, line_number, quote, quote_start, quote_end } = quotation
    const file = files.get(transcript_id)
    const by = JSON.stringify([file, segment_id, line_number, quote, quote_start, quote_end])
    const earlier = remembered.get(id)
    if (earlier?.by === by) {
      places.set(quotation, earlier.place)
      continue
    }
    const place = placeOf(quotation, find)
    places.set(quotation, place)
    // One that was not found can be there again with the same file, once that can be read.
    if (place.found) remembered.set(id, { by, place })
    // A hundred interviews take seconds to read: others are answered in between.
    await setImmediate()
  }
  return quotations.flatMap((quotation) => places.get(quotation) ?? [])
}

/** By interview: what is another as soon as its document or its recording is. */
function interviewFiles(projectId: string): ReadonlyMap<string, unknown> {
  return new Map(
    listTranscripts(projectId).map(({ id, audio_file_id }) => {
      const file = unlessMissing(() => statSync(transcriptAbsolutePath(projectId, id)))
      return [id, [id, audio_file_id, file?.size, file?.mtimeMs]]
    }),
  )
}

function placeOf(quotation: Annotation, find: ReturnType<typeof sourceEvidenceReader>) {
  try {
    const { id, line_number, timestamp } = find(quotation)
    return { id, line_number, timestamp, found: true }
  } catch {
    return { id: quotation.id, line_number: quotation.line_number, timestamp: '', found: false }
  }
}
