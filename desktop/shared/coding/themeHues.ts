import { assignSlots, ownSlot } from '../plain/assignSlots'
import { plainHex } from '../plain/colourMath'

/** A theme's colour, by its slot. */
export const THEME_DOT_HUES = [
  '#c05a38',
  '#6f8f3a',
  '#2f8a86',
  '#3d6fb5',
  '#7a4f9d',
  '#b8467a',
  '#b7860f',
  '#5b6b7c',
] as const

/** The same slots on dark paper. */
export const THEME_DOT_HUES_AT_NIGHT = [
  '#e08a67',
  '#9bc05f',
  '#5cbcb8',
  '#7aa0e0',
  '#a988c9',
  '#e07aa8',
  '#dcb04a',
  '#93a5b8',
] as const

const THEME_HUES = THEME_DOT_HUES.length

/** The slot that an id falls into by itself: the same one on every computer. */
export const themeHue = (id: string): number => ownSlot(id, THEME_HUES)

/** Slots for themes in their display order: the first eight all get different ones. */
export const assignThemeHues = (ids: readonly string[]): Map<string, number> =>
  assignSlots(ids, THEME_HUES)

/** Personal themes know each other by name, so their colours go by name too. */
export function themeHues(
  themes: readonly { id: string; name: string; color?: string }[],
): Map<string, string> {
  const slots = assignThemeHues(themes.map(({ id }) => id))
  return new Map(
    themes.map(({ id, name, color }) => [
      name,
      plainHex(color ?? '') ?? (THEME_DOT_HUES[slots.get(id) ?? 0] as string),
    ]),
  )
}
