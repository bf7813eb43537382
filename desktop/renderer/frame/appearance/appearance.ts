import { has } from '../../../shared/plain/has'
import { read, safeWrite } from '../pageStorage'
import { currentPhase } from '../timeOfDay'
import { paletteFor, type Room, type Theme } from './palettes'

export const WHENS = ['day', 'night', 'follow-day', 'follow-system'] as const
/** When the room is lit. */
export type When = (typeof WHENS)[number]

export interface AppearanceChoice {
  when: When
  room: Room
  contrast: 'standard' | 'higher'
}

/** A choice with what follows from it at a given time. */
export interface Appearance extends AppearanceChoice {
  theme: Theme
  /** The id of the palette in force. */
  palette: string
}

declare global {
  interface WindowEventMap {
    /** Sent after every change of the look, also when the hour made it. */
    'kw-appearance-change': CustomEvent<Appearance>
  }
}

export const ROOM_NAMES: Record<Room, string> = { standard: 'Paper', tide: 'Tide', clay: 'Clay' }

export const WHEN_NAMES: Record<When, string> = {
  day: 'Day',
  night: 'Night',
  'follow-day': 'Follow the day',
  'follow-system': 'Follow macOS',
}

const THEME_KEY = 'kw-theme'
const WHEN_KEY = 'kw-appearance-when'
const PALETTE_KEY = 'kw-palette'
const CONTRAST_KEY = 'kw-contrast'
const TONE_KEY = 'kw-colour-tone'

/** Palettes of earlier versions, by the room that took their place. */
const warmLegacy = ['sorbet', 'wisteria', 'plum', 'ember']
const coolLegacy = ['mist', 'poolside', 'midnight', 'aurora', 'deep-sea']

export const systemIsDark = () => matchMedia('(prefers-color-scheme: dark)')

function wantedTheme(when: When, time = new Date()): Theme {
  if (when === 'follow-system') return systemIsDark().matches ? 'dark' : 'light'
  if (when === 'follow-day') return currentPhase(time) === 'night' ? 'dark' : 'light'
  return when === 'night' ? 'dark' : 'light'
}

export function resolveAppearance(
  { when, room, contrast }: AppearanceChoice,
  time = new Date(),
): Appearance {
  const theme = wantedTheme(when, time)
  return { when, room, contrast, theme, palette: paletteFor(room, theme).id }
}

function storedRoom(): Room {
  const palette = read(PALETTE_KEY)
  const tone = read(TONE_KEY)
  if (palette.startsWith('clay') || warmLegacy.includes(palette) || tone === 'lilac') return 'clay'
  if (palette.startsWith('tide') || coolLegacy.includes(palette) || tone === 'mist') return 'tide'
  return 'standard'
}

function storedWhen(): When {
  const when = read(WHEN_KEY)
  if (has(WHENS, when)) return when
  const theme = read(THEME_KEY)
  if (theme === 'dark') return 'night'
  return theme === 'light' ? 'day' : 'follow-system'
}

export function loadAppearance(): Appearance {
  const contrast = read(CONTRAST_KEY) === 'higher' ? 'higher' : 'standard'
  return resolveAppearance({ room: storedRoom(), when: storedWhen(), contrast })
}

/** A storage that refuses keeps the choice for this run only. */
export function saveAppearance(choice: AppearanceChoice): void {
  const { when, theme, palette, contrast } = resolveAppearance(choice)
  safeWrite(WHEN_KEY, when)
  safeWrite(THEME_KEY, theme)
  safeWrite(PALETTE_KEY, palette)
  safeWrite(CONTRAST_KEY, contrast)
  safeWrite(TONE_KEY, 'paper')
}
