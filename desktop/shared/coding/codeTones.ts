import { byId } from '../plain/byId'
import { savedCodeColour } from './codeColours'
import type { Code } from './codes'
import type { MarkPreferences } from './markPreferences'
import {
  type AnnotationTones,
  annotationTones,
  colourBands,
  DENSITY_BASE,
  densityTones,
} from './markTones'
import { assignThemeHues, THEME_DOT_HUES } from './themeHues'

export interface CodeTones {
  /** For words that carry these codes. */
  ofWords: (codeIds: readonly string[]) => AnnotationTones
  /** For a dot beside the code's name: it tells codes apart also where their words all have one colour. */
  ofCode: (codeId: string) => string
  /** What a code's tones are made from. */
  colourOf: (codeId: string) => string
}

interface Coloured {
  codes: readonly Pick<Code, 'id' | 'color'>[]
  themes: readonly { id: string; codeIds: readonly string[] }[]
  colours: MarkPreferences['colours']
  /** Of the page and its text. */
  surface: string
  ink: string
}

/** How codes look on the page as it is lit now. Asked for the same codes, it answers the same object. */
export function codeTones({ codes, themes, colours, surface, ink }: Coloured): CodeTones {
  const known = byId(codes)
  const slots = assignThemeHues(themes.map(({ id }) => id))
  const themeColour = (codeId: string) => {
    const theme = colours === 'theme' && themes.find(({ codeIds }) => codeIds.includes(codeId))
    return theme ? THEME_DOT_HUES[slots.get(theme.id) ?? 0] : undefined
  }
  const ownColour = (codeId: string) =>
    themeColour(codeId) ?? savedCodeColour(codeId, known.get(codeId)?.color)
  const made = new Map<string, AnnotationTones>()
  function tonesOf(colour: string): AnnotationTones {
    const tones = made.get(colour) ?? annotationTones(colour, surface, ink)
    made.set(colour, tones)
    return tones
  }

  function mix(codeIds: readonly string[]): AnnotationTones {
    if (codeIds.length === 0) return tonesOf(DENSITY_BASE)
    const bases = [...new Set(codeIds.map(colours === 'one' ? () => DENSITY_BASE : ownColour))]
    const [base = DENSITY_BASE] = bases
    if (codeIds.length === 1) return tonesOf(base)
    const density = densityTones(codeIds.length, surface, ink)
    if (colours === 'one') return density
    if (bases.length === 1) return tonesOf(base)
    return { ...density, ...colourBands(bases.slice(0, 3).map(tonesOf)) }
  }

  const mixed = new Map<string, AnnotationTones>()
  return {
    ofWords(codeIds) {
      const key = codeIds.join()
      const tones = mixed.get(key) ?? mix(codeIds)
      mixed.set(key, tones)
      return tones
    },
    ofCode: (codeId) => tonesOf(ownColour(codeId)).marker,
    colourOf: ownColour,
  }
}
