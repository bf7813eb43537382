import { DEFAULT_EXPORT_STYLE, type ExportStyle } from '../../shared/export/exportStyle'
import { clamp } from '../../shared/plain/clamp'
import { textOf } from '../../shared/plain/textOf'

type Look = Partial<Pick<ExportStyle, 'fontFamily' | 'fontSize' | 'wordStyle'>> | null | undefined

/** Points between which words can be read on paper. */
const SMALLEST = 8
const LARGEST = 16

export function wordFontArgs(style: Look): string[] {
  const size = Number(style?.fontSize) || DEFAULT_EXPORT_STYLE.fontSize
  return [
    ...['--font-name', textOf(style?.fontFamily) || DEFAULT_EXPORT_STYLE.fontFamily],
    ...['--font-size', String(clamp(size, SMALLEST, LARGEST))],
  ]
}

export const wordStyleArgs = (style: Look): string[] =>
  style?.wordStyle === 'plain' ? ['--plain'] : []
