import type { Annotation } from './annotations'

/**
 * Whether a passage is coded, linked to a theme or written on. One whose last code was taken off stays stored, and isn't
 * counted any more.
 */
export const isAnalysed = (extract: Annotation): boolean => {
  const { quote, code_ids, theme, pet, get, memo, note_text } = extract
  const isSaid = [theme, pet, get, memo, note_text].some((text) => text?.trim())
  return quote !== '' && (code_ids.length > 0 || isSaid)
}
