/** The fonts of what stands on the map. They match its stylesheet. */
export interface MapFonts {
  theme: string
  subtheme: string
  concept: string
  code: string
}

const NAMES = { serif: '--font-serif', sans: '--font-sans' } as const

/** A face of the page as it is set now. */
function faceOf(kind: keyof typeof NAMES): string {
  if (typeof document === 'undefined') return kind === 'sans' ? 'sans-serif' : kind
  const face = getComputedStyle(document.documentElement).getPropertyValue(NAMES[kind])
  return face.trim() || (kind === 'sans' ? 'sans-serif' : kind)
}

export function mapFonts(): MapFonts {
  const [serif, sans] = [faceOf('serif'), faceOf('sans')]
  return {
    theme: `400 17px ${serif}`,
    subtheme: `400 15.5px ${serif}`,
    concept: `italic 400 13.5px ${serif}`,
    code: `400 12.5px ${sans}`,
  }
}

/** Without a surface to draw on, nothing can be measured. */
const surface =
  typeof OffscreenCanvas === 'undefined' ? null : new OffscreenCanvas(1, 1).getContext('2d')

const MOST_KEPT = 4000
const widths = new Map<string, number>()

/** How wide a text is in a font, in pixels; nothing where it can't be measured. */
export function textWidth(text: string, font: string): number | undefined {
  if (!surface) return undefined
  const key = `${font}\0${text}`
  const known = widths.get(key)
  if (known !== undefined) return known
  if (widths.size > MOST_KEPT) widths.clear()
  surface.font = font
  const { width } = surface.measureText(text)
  widths.set(key, width)
  return width
}

/** Loads the faces for some letters. What was measured without them has the width of another face. */
export async function loadMapFaces(letters: string): Promise<void> {
  await Promise.allSettled(
    Object.values(mapFonts()).map((font) => document.fonts.load(font, letters)),
  )
  widths.clear()
}

/** What stays on one line. Chinese and Japanese break between any two letters, not only at spaces. */
const LETTER = '[\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}]'
const OPENING = '[\\p{Ps}\\p{Pi}]'
const PIECES = new RegExp(
  `\\s*(?:${OPENING}*${LETTER}(?:(?!${OPENING})[\\p{P}ー])*|(?:(?!${LETTER})\\S)+)`,
  'gu',
)

/** How many lines a text takes, broken between words; nothing where it can't be measured. */
export function wrappedLines(text: string, font: string, width: number): number | undefined {
  const space = textWidth(' ', font)
  if (space === undefined) return undefined
  const pieces = text.trim().match(PIECES)
  if (!pieces) return 0
  let lines = 1
  let line = 0
  for (const piece of pieces) {
    const word = piece.trimStart()
    const gap = line > 0 && word !== piece ? space : 0
    const length = textWidth(word, font) ?? 0
    if (length > width) {
      lines += (line > 0 ? 1 : 0) + Math.ceil(length / width) - 1
      line = length % width || width
    } else if (line > 0 && line + gap + length > width) {
      lines += 1
      line = length
    } else {
      line += gap + length
    }
  }
  return lines
}
