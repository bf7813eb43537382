import { contrast, luminance, mixInto, type Rgb, rgb } from '../plain/colourMath'

/** How one mark colour looks on one surface, so that the words under it stay readable. */
export interface AnnotationTones extends Partial<ColourBands> {
  fill: string
  /** Deeper: for a passage that is inspected, glowing or pointed at. */
  active: string
  /** Between the two: for the pointer or the playing voice. */
  lift: string
  /** For lines and dots; it stands out from the surface and from both fills. */
  marker: string
}

/** Several colours on the same words, one above the other. */
interface ColourBands {
  bands: string
  /** Custom properties that the passage stylesheet paints the bands with. */
  bandVars: Record<`--${string}`, string>
}

/** How much of the colour goes into the fill and the active fill. */
type Weights = readonly [passive: number, active: number]

interface ToneWeights {
  light: Weights
  dark: Weights
}

/** Where codes overlap, and every code when all have one colour. */
export const DENSITY_BASE = '#b8894f'

/** Dots of reading notes, and search hits. */
export const STATE_COLOURS = { note: '#a8742a', search: '#c6a23a' } as const

const USUAL: ToneWeights = { light: [0.16, 0.28], dark: [0.24, 0.36] }

/** For two, three, and four or more codes on the same words. */
const BY_DENSITY: readonly [ToneWeights, ToneWeights, ToneWeights] = [
  { light: [0.22, 0.34], dark: [0.22, 0.36] },
  { light: [0.3, 0.42], dark: [0.3, 0.44] },
  { light: [0.38, 0.48], dark: [0.38, 0.5] },
]

/** Surface and ink are the room's present colours of page and text. */
export function annotationTones(
  colour: string,
  surface: string,
  ink: string,
  weights: ToneWeights = USUAL,
): AnnotationTones {
  const [base, ground, text] = [rgb(colour), rgb(surface), rgb(ink)]
  const [passive, active] = luminance(ground) < 0.3 ? weights.dark : weights.light
  const [fill, activeFill, lift] = [passive, active, (passive + active) / 2].map((weight) =>
    readableFill(base, ground, text, weight),
  ) as [Rgb, Rgb, Rgb]
  return {
    fill: rgbText(fill),
    active: rgbText(activeFill),
    lift: rgbText(lift),
    marker: rgbText(markerOn([ground, fill, activeFill], base, text)),
  }
}

const rgbText = (colour: Rgb) => `rgb(${colour.join(', ')})`

function readableFill(colour: Rgb, surface: Rgb, ink: Rgb, wished: number): Rgb {
  let weight = wished
  let fill = mixInto(colour, surface, weight)
  while (weight > 0 && contrast(ink, fill) < 4.5) {
    weight = Math.max(0, weight - 0.02)
    fill = mixInto(colour, surface, weight)
  }
  return fill
}

/** The colour, with as little ink as it takes to be seen on every ground. */
function markerOn(grounds: readonly Rgb[], colour: Rgb, ink: Rgb): Rgb {
  for (let twentieths = 0; twentieths < 20; twentieths++) {
    const marker = mixInto(ink, colour, twentieths / 20)
    if (grounds.every((ground) => contrast(marker, ground) >= 3)) return marker
  }
  return ink
}

/** The custom properties that the passage stylesheet paints with. */
export const toneVariables = (tones: AnnotationTones): Record<`--${string}`, string> => ({
  '--annotation-fill': tones.fill,
  '--annotation-active': tones.active,
  '--annotation-lift': tones.lift,
  '--annotation-marker': tones.marker,
  ...tones.bandVars,
})

/** For words that several codes share: the more codes, the deeper. */
export function densityTones(count: number, surface: string, ink: string): AnnotationTones {
  const level = count >= 4 ? 2 : count >= 3 ? 1 : 0
  return annotationTones(DENSITY_BASE, surface, ink, BY_DENSITY[level])
}

/** Nothing for fewer than two tones. The stylesheet paints the first three. */
export function colourBands(tones: readonly AnnotationTones[]): ColourBands | Record<never, never> {
  if (tones.length < 2) return {}
  const cut = (index: number) => `${Number(((index * 100) / tones.length).toFixed(3))}%`
  const stripes = tones.map(({ fill }, index) => `${fill} ${cut(index)} ${cut(index + 1)}`)
  const bandVars: ColourBands['bandVars'] = {
    '--cut-1': cut(1),
    '--cut-2': tones.length > 2 ? cut(2) : '100%',
  }
  for (const [index, { fill, lift, active }] of tones.slice(0, 3).entries()) {
    const band = `--b${index + 1}` as const
    Object.assign(bandVars, { [band]: fill, [`${band}-lift`]: lift, [`${band}-active`]: active })
  }
  return { bands: `linear-gradient(to bottom, ${stripes.join(', ')})`, bandVars }
}
