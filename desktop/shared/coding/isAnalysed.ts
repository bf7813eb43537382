import { type Annotation, WRITTEN_ON_EXTRACT } from './annotations'

/**
 * Whether a passage is coded, linked to a theme or written on. One whose last code was taken off stays stored, and isn't
 * counted any more.
 */
export const isAnalysed = (extract: Annotation): boolean => {
  const isSaid = WRITTEN_ON_EXTRACT.some((field) => extract[field]?.trim())
  return extract.quote !== '' && (extract.code_ids.length > 0 || isSaid)
}

/** Whether a passage is offered to be used: also one that is only saved, marked or spoken in a voice. */
export const isOffered = (extract: Annotation): boolean =>
  extract.quote !== '' &&
  (isAnalysed(extract) ||
    extract.in_quote_bank ||
    extract.note_kind !== 'none' ||
    Object.values(extract.flags).some(Boolean))
