import { useState } from 'react'
import type { ReadingTypography } from './ReadingTypographyRows'
import { loadReadingFont, loadReadingPreset } from './readingTypography'

/** How the researcher wants transcripts to be set, as it was chosen last. */
export function useReadingTypography(): ReadingTypography {
  const [size, onSizeChange] = useState(loadReadingPreset)
  const [font, onFontChange] = useState(loadReadingFont)
  return { size, font, onSizeChange, onFontChange }
}
