import { clamp } from '../../../shared/plain/clamp'
import { themeName } from '../../../shared/reflexive/themes'
import { type MapFonts, mapFonts, textWidth, wrappedLines } from './measureWords'

// Pixels of the map. The stylesheet draws what is measured here.

interface Size {
  width: number
  height: number
}

export const CARD_WIDTH = 272
const SUBTHEME_WIDTH = 232

/** Beside a card's words: room at both sides, the dot before them, and the border. */
const BESIDE_WORDS = 47

const MOST_LINES = 3

/** Of one letter, where nothing can be measured. */
const LETTER = { theme: 8.5, subtheme: (8.5 * 15.5) / 17, concept: 6.5, code: 6.7 } as const

/** Of a line of the name, and of the concept. */
const LINE = { theme: 21.25, subtheme: 19.4, concept: 19.2 } as const

/** Above the name, above the concept, the foot, and below it. */
const SPACE = { top: 11, concept: 5, foot: 27, bottom: 10 } as const

interface Claim {
  name: string
  concept: string
}

function linesOf(text: string, kind: keyof MapFonts, width: number, fonts: MapFonts): number {
  const measured = wrappedLines(text, fonts[kind], width)
  return measured ?? estimatedLines(text, LETTER[kind], width)
}

function estimatedLines(text: string, letter: number, width: number): number {
  const { length } = text.trim()
  return length === 0 ? 0 : Math.max(1, Math.ceil((length * letter) / width))
}

/** How many lines a card gives to the name of its theme and to the concept. */
export function themeCardLines(
  { name, concept }: Claim,
  isSubtheme: boolean,
  fonts = mapFonts(),
): { name: number; concept: number } {
  const width = (isSubtheme ? SUBTHEME_WIDTH : CARD_WIDTH) - BESIDE_WORDS
  const kind = isSubtheme ? 'subtheme' : 'theme'
  return {
    name: clamp(linesOf(themeName({ name }), kind, width, fonts), 1, MOST_LINES),
    concept: Math.min(linesOf(concept, 'concept', width, fonts), MOST_LINES),
  }
}

export function themeCardSize(claim: Claim, isSubtheme: boolean, fonts = mapFonts()): Size {
  const lines = themeCardLines(claim, isSubtheme, fonts)
  const name = lines.name * LINE[isSubtheme ? 'subtheme' : 'theme']
  const concept = lines.concept > 0 ? SPACE.concept + lines.concept * LINE.concept : 0
  return {
    width: isSubtheme ? SUBTHEME_WIDTH : CARD_WIDTH,
    height: Math.round(SPACE.top + name + concept + SPACE.foot + SPACE.bottom),
  }
}

/** Of the card for codes in no theme. */
export const LOOSE_SIZE: Size = { width: 214, height: 70 }

const PILL = { least: 96, most: 300, beside: 38, height: 30, line: 16, padding: 14 } as const

export function codePillSize(name: string, fonts = mapFonts()): Size & { lines: number } {
  const words = name.trim() || 'Unnamed code'
  const text = Math.ceil(textWidth(words, fonts.code) ?? words.length * LETTER.code)
  const room = PILL.most - PILL.beside
  if (text <= room) {
    return { width: Math.max(PILL.least, text + PILL.beside), height: PILL.height, lines: 1 }
  }
  const wrapped = wrappedLines(words, fonts.code, room) ?? Math.ceil(text / room)
  const lines = Math.min(wrapped, MOST_LINES)
  return { width: PILL.most, height: PILL.padding + lines * PILL.line, lines }
}
