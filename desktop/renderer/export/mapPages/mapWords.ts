/*
 * Counts what a map has to print and puts it into the short sentences shown in the dialog. stockOf
 * does the counting, and the word functions take its result, so they use the map's own names for
 * its pieces and themes.
 */
import type { MapPaperSource } from '../../../shared/paper/paper'
import { countOf } from '../../../shared/plain/countOf'

/** What the pages of a map have on them, in a few words. */
export function whatIsPrinted({ map, title }: Pick<MapPaperSource, 'map' | 'title'>): string {
  if (map === 'ipa-personal') return `${title}’s statements and personal themes`
  if (map === 'ipa-group') return 'Every participant’s personal themes and the group themes'
  return 'Your codes and themes'
}

type Words = MapPaperSource['itemWord']

/** How much of each kind a map has, and how it is called there. */
interface MapStock {
  loose: number
  themes: number
  itemWord: Words
  themeWord: Words
}

export function stockOf(source: MapPaperSource | undefined): MapStock {
  if (!source)
    return { loose: 0, themes: 0, itemWord: ['piece', 'pieces'], themeWord: ['theme', 'themes'] }
  const { items, themes, itemWord, themeWord } = source
  // A set, so a piece that sits in two themes counts as held once. With pieces a, b and c and
  // themes holding a, b and b, only c is loose.
  const held = new Set(themes.flatMap((theme) => theme.items))
  const loose = items.filter(({ id }) => !held.has(id)).length
  return { loose, themes: themes.length, itemWord, themeWord }
}

export const looseWords = ({ loose, itemWord }: MapStock): string =>
  loose > 0 ? `${countOf(loose, ...itemWord)} to cut out` : `Every ${itemWord[0]} is in a theme`

export const themesWords = ({ themes, itemWord, themeWord }: MapStock): string =>
  themes > 0
    ? `${countOf(themes, ...themeWord)}, each leading its own ${itemWord[1]}`
    : `No ${themeWord[1]} yet`

/**
 * Callers pass 0 when there is no snapshot, which gives the hint on how to get one.
 */
export const arrangedWords = (nodes: number): string =>
  nodes > 0
    ? `Your arrangement on one page, for the wall: ${countOf(nodes, 'bubble')}, as the map shows them now`
    : 'Open this map once and it can be printed as you arranged it'
