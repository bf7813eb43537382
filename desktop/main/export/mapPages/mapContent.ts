import type { MapCard, MapPaperSource, MapTheme } from '../../../shared/paper/paper'

/** What one kind of map has to print; the rest is the same for all. */
export type MapContent = Pick<
  MapPaperSource,
  'title' | 'itemWord' | 'themeWord' | 'items' | 'themes' | 'labels'
>

/** Where something was said, for the foot of its card. */
export const placeLine = (participant: string, line: number, timestamp = ''): string =>
  [participant, line && `L${line}`, timestamp].filter(Boolean).join(' · ')

/** The words in the nodes of the map as it is arranged. */
export const nodeLabels = (
  items: readonly MapCard[],
  themes: readonly MapTheme[],
): Record<string, string> =>
  Object.fromEntries([
    ...items.map(({ node, text }) => [node, text]),
    ...themes.map(({ node, name, claim = name }) => [node, claim]),
  ])

/** The place of cards that are in no theme. */
export const LOOSE_LABEL = { loose: 'Not yet in a theme' }
