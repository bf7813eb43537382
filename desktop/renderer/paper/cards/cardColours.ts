import { savedCodeColour } from '../../../shared/coding/codeColours'
import { statementDot } from '../../../shared/coding/statementDot'
import { assignThemeHues, THEME_DOT_HUES, themeHues } from '../../../shared/coding/themeHues'
import type { MapCard, MapPaperSource } from '../../../shared/paper/paper'
import { hexText, mixInto, plainHex, rgb } from '../../../shared/plain/colourMath'

/** The colours of participants on paper, as the map has them by day. */
export const PARTICIPANT = [
  { fill: '#bed4d8', border: '#86aeb5' },
  { fill: '#e2ccc1', border: '#c99f8a' },
  { fill: '#d1d7bd', border: '#aab483' },
  { fill: '#d8cbd9', border: '#b59db8' },
  { fill: '#e1dbbd', border: '#c7bc83' },
  { fill: '#c7d6e0', border: '#97b2c5' },
] as const

export const participantColours = (index: number) =>
  PARTICIPANT[index % PARTICIPANT.length] as (typeof PARTICIPANT)[number]

/** The colour of each theme, by its id. */
export function themeColours({ map, themes }: Pick<MapPaperSource, 'map' | 'themes'>) {
  if (map === 'ipa-personal') {
    const byName = themeHues(themes.map(({ id, name, colour }) => ({ id, name, color: colour })))
    return new Map(themes.map(({ id, name }) => [id, byName.get(name) ?? THEME_DOT_HUES[0]]))
  }
  const slots = assignThemeHues(themes.map(({ id }) => id))
  return new Map(
    themes.map(({ id, colour = '' }) => {
      const own = map === 'ipa-group' ? plainHex(colour) : undefined
      return [id, own ?? (THEME_DOT_HUES[slots.get(id) ?? 0] as string)]
    }),
  )
}

/** The colour of a card that is in no theme. */
export function markOf(
  { map }: Pick<MapPaperSource, 'map'>,
  { id, colour, participant }: Pick<MapCard, 'id' | 'colour' | 'participant'>,
): string | undefined {
  if (map === 'ipa-personal') return statementDot(colour)
  if (map === 'reflexive') return savedCodeColour(id, colour)
  return participant === undefined ? undefined : participantColours(participant).border
}

export const PAPER_INK = '#2b2a26'

/** Dark enough for small print. */
export const deep = (hue: string): string => hexText(mixInto(rgb(hue), rgb(PAPER_INK), 0.72))

/** Mixed with the white of the paper; the share of the colour is 0 to 1. */
export const tint = (hue: string, share: number): string =>
  hexText(mixInto(rgb(hue), [255, 255, 255], share))
