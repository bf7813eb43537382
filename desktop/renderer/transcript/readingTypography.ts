import type { CSSProperties } from 'react'
import { has } from '../../shared/plain/has'
import { read, safeRemove, safeWrite } from '../frame/pageStorage'

/** Pixels, and the leading as a line height. */
export const READING_PRESETS = {
  compact: { label: 'Compact', size: 14, leading: 1.55 },
  comfortable: { label: 'Comfortable', size: 16, leading: 1.75 },
  large: { label: 'Large', size: 17, leading: 1.8 },
} as const
export type ReadingPreset = keyof typeof READING_PRESETS

export const READING_FONTS = {
  sans: { label: 'Sans', face: 'var(--font-sans)' },
  serif: { label: 'Serif', face: 'var(--font-serif)' },
} as const
export type ReadingFont = keyof typeof READING_FONTS

export const READING_PRESET_KEYS = Object.keys(READING_PRESETS) as ReadingPreset[]
export const READING_FONT_KEYS = Object.keys(READING_FONTS) as ReadingFont[]

const SIZE_KEY = 'kw-reading-size'
const FONT_KEY = 'kw-reading-font'
/** Marks that the serif face, the later default, has taken the place of the first one. */
const DEFAULT_KEY = 'kw-reading-font.default'

/** The size as a factor, as screens for coding kept it once. */
const EARLIER_KEY = 'kw-coding-font'

function takeOverEarlierSize(): void {
  const factor = read(EARLIER_KEY)
  if (!factor) return
  const size = Number(factor) < 0.95 ? 'compact' : Number(factor) > 1.1 ? 'large' : 'comfortable'
  if (!read(SIZE_KEY)) safeWrite(SIZE_KEY, size)
  safeRemove(EARLIER_KEY)
}

export function loadReadingPreset(): ReadingPreset {
  takeOverEarlierSize()
  const stored = read(SIZE_KEY)
  return has(READING_PRESET_KEYS, stored) ? stored : 'comfortable'
}

export function loadReadingFont(): ReadingFont {
  if (read(DEFAULT_KEY) !== 'serif') {
    safeWrite(DEFAULT_KEY, 'serif')
    safeWrite(FONT_KEY, 'serif')
  }
  const stored = read(FONT_KEY)
  return has(READING_FONT_KEYS, stored) ? stored : 'serif'
}

export const rememberReadingPreset = (size: ReadingPreset): void => safeWrite(SIZE_KEY, size)
export const rememberReadingFont = (font: ReadingFont): void => safeWrite(FONT_KEY, font)

/** What the stylesheet of a text to be read sets it from. */
export const readingStyle = (
  preset = loadReadingPreset(),
  font = loadReadingFont(),
): CSSProperties => {
  const { size, leading } = READING_PRESETS[preset]
  return {
    '--reading-size': `${size}px`,
    '--reading-leading': leading,
    '--reading-face': READING_FONTS[font].face,
  } as CSSProperties
}
