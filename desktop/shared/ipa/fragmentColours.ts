import { clamp } from '../plain/clamp'

// How words wear the colours of what was made of them.

/** What their colour says: the statement, its personal theme, or how much lies on them. */
type ColourMode = 'statement' | 'theme' | 'density'

/** In percent, by day and at night. */
type Strength = readonly [light: number, dark: number]

/** At rest, and while they are pointed at or heard. Density has a step for each thing that lies on them. */
const STRENGTHS: Record<ColourMode, { rest: Strength; lift: Strength }> = {
  statement: { rest: [45, 19], lift: [62, 29] },
  theme: { rest: [18, 24], lift: [24, 30] },
  density: { rest: [11, 13], lift: [14, 16] },
}

const ONE_COLOUR_BASE = '#b8894f'

const densityLevel = (count: number): number => clamp(count, 0, 4)

const tint = (base: string, [light, dark]: Strength, steps = 1): string => {
  const mixed = (percent: number) => `color-mix(in srgb, ${base} ${percent * steps}%, transparent)`
  return `light-dark(${mixed(light)}, ${mixed(dark)})`
}

const percent = (part: number): string => `${Math.round(part * 100_000) / 1000}%`

/** More colours than these are too narrow to be told apart. */
const MOST_BANDS = 3

/** What the stylesheet of a page paints a stretch of words with; several colours lie in bands, one above the other. */
export function fragmentColours(
  bases: readonly string[],
  mode: ColourMode,
  count = bases.length,
): Record<`--${string}`, string> {
  const { rest, lift } = STRENGTHS[mode]
  if (mode === 'density') {
    const steps = densityLevel(count)
    return {
      '--annotation-fill': tint(ONE_COLOUR_BASE, rest, steps),
      '--annotation-lift': tint(ONE_COLOUR_BASE, lift, steps),
      '--annotation-marker': ONE_COLOUR_BASE,
    }
  }
  const [first] = bases
  if (!first) return {}
  const colours: Record<`--${string}`, string> = {
    '--annotation-fill': tint(first, rest),
    '--annotation-lift': tint(first, lift),
    '--annotation-marker': first,
  }
  const bands = [...new Set(bases)].slice(0, MOST_BANDS)
  if (bands.length === 1) return colours
  colours['--cut-1'] = percent(1 / bands.length)
  colours['--cut-2'] = percent(Math.min(1, 2 / bands.length))
  for (const [index, base] of bands.entries()) {
    colours[`--b${index + 1}`] = tint(base, rest)
    colours[`--b${index + 1}-lift`] = tint(base, lift)
  }
  return colours
}
