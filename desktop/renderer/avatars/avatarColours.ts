import type { MadeToken } from '../../shared/avatars/avatarTokens'
import { rgb } from '../../shared/plain/colourMath'
import { mix } from '../frame/appearance/colour'

export type Tone = {
  /** Skin. */
  f: string
  /** Shadow. */
  z: string
  /** Outline. */
  k: string
  /** Pupil. */
  e: string
  /** Mouth. */
  m: string
}

export const TONES = {
  tone01: { f: '#f7e2cf', z: '#d2ac8e', k: '#4a4238', e: '#3f382f', m: '#c98a74' },
  tone02: { f: '#f0dcc4', z: '#c8a683', k: '#4a4238', e: '#3f382f', m: '#c4876f' },
  tone03: { f: '#ecd9bc', z: '#a8907a', k: '#4a4238', e: '#3f382f', m: '#b98a6e' },
  tone04: { f: '#e7cdaa', z: '#b79a76', k: '#463e34', e: '#3b342c', m: '#b8806a' },
  tone05: { f: '#d9b189', z: '#a98259', k: '#413930', e: '#362f28', m: '#a9705a' },
  tone06: { f: '#d2a578', z: '#a0764f', k: '#3d352c', e: '#332c25', m: '#a1684f' },
  tone07: { f: '#c39a6b', z: '#8f6f45', k: '#3a3228', e: '#2f2922', m: '#96613f' },
  tone08: { f: '#b5824f', z: '#835a33', k: '#362e25', e: '#2b241e', m: '#8a5535' },
  tone09: { f: '#8e5a33', z: '#653c20', k: '#2e2620', e: '#231d18', m: '#6d3f24' },
  tone10: { f: '#7d4e2c', z: '#59331b', k: '#2a231d', e: '#201a16', m: '#60371f' },
  tone11: { f: '#60392a', z: '#41231a', k: '#241d18', e: '#1b1613', m: '#4a2a1d' },
  tone12: { f: '#4f3024', z: '#341c14', k: '#1e1814', e: '#161110', m: '#3d2218' },
} as const satisfies Record<string, Tone>

export type ToneKey = keyof typeof TONES

/** A made token's tone is a position in this list. */
const TONE_ORDER = Object.keys(TONES) as ToneKey[]

/** Around the maker's ring the tones start in the middle, so that lightest and deepest meet. */
export const TONE_RING: readonly number[] = [5, 6, 7, 8, 9, 10, 11, 0, 1, 2, 3, 4]

export const TONE_WORDS = [
  'light, rosy',
  'light, neutral',
  'light-medium, neutral',
  'light-medium, golden',
  'medium, golden',
  'medium, warm',
  'medium, olive',
  'tan, golden',
  'medium-deep, warm',
  'medium-deep, neutral',
  'deep, warm',
  'deep, neutral',
] as const

const NATURAL_HAIR = {
  black: '#211f1c',
  darkBrown: '#4a3526',
  brown: '#6b4a2f',
  auburn: '#8a5a34',
  blond: '#c9a86a',
  grey: '#9b968d',
} as const

/** Hair of the presets. */
export const HAIR = { ...NATURAL_HAIR, slate: '#3a3129' } as const

export const MADE_HAIR_COLOURS: Record<MadeToken['hairColour'], string> = {
  ...NATURAL_HAIR,
  silver: '#e2ddd3',
  teal: '#2f8a84',
  rose: '#c0577c',
}

/** Tops, head covers, scarves, bow ties and headbands. */
export const TOPS: Record<MadeToken['top'], string> = {
  sage: '#86a67c',
  blue: '#7e9ab5',
  amber: '#cfa968',
  purple: '#9d8bae',
  rose: '#c08d84',
  grey: '#a29e94',
  teal: '#6f9a95',
  clay: '#b1705a',
  slate: '#59626e',
}

/** Glasses frames. */
export const FRAME = '#6e655a'

/** Hearing aids. */
export const AID = '#6e7c8a'

export function madeTone(index: number): Tone {
  const key = TONE_ORDER[index]
  if (!key) throw new RangeError(`There is no skin tone ${index}.`)
  return TONES[key]
}

export const toneSwatch = (index: number): string => madeTone(index).f

/** `keep` is the share of the colour that stays. */
export const darker = (colour: string, keep = 0.7): string => mix('#000000', colour, keep)

/** `keep` is the share of the colour that stays. */
export const lighter = (colour: string, keep: number): string => mix('#ffffff', colour, keep)

/** The colour of streaks in hair: light ones in dark hair, dark ones in light hair. */
export function texture(colour: string): string {
  const [red, green, blue] = rgb(colour)
  const luma = (0.299 * red + 0.587 * green + 0.114 * blue) / 255
  return luma < 0.3 ? lighter(colour, 0.76) : darker(colour)
}
