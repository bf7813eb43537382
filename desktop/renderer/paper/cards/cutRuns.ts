import type { MapCard, MapPaperSource, MapTheme } from '../../../shared/paper/paper'
import { byId } from '../../../shared/plain/byId'
import { countOf } from '../../../shared/plain/countOf'
import { markOf, themeColours } from './cardColours'

/** Something to cut out. */
export interface CutCard {
  /** Of its own among all that are printed together. */
  key: string
  text: string
  /** Its colour while it is in no theme. */
  mark?: string
  theme?: { name: string; hue: string }
  /** Where the words came from, for the foot of the front. */
  source?: string
  back?: CardBack
  /** It leads the cards of its theme. */
  lead?: { word: string; hue: string }
  /** For a theme that is named by hand. */
  blank?: boolean
}

/** What is printed behind a card; nothing where all of it is empty. */
export interface CardBack {
  title?: string
  words?: { text: string; source?: string }[]
  holds?: string[]
  /** How many of these there was no room for. */
  more?: number
  source?: string
  /** To write on. */
  lines?: number
}

/** Cards of one kind of page, those of a theme together. */
export interface CutRun {
  kind: 'loose' | 'themes'
  groups: CutCard[][]
}

interface CutOptions {
  loose: boolean
  themes: boolean
  withSource: boolean
  /** How many blank cards. */
  blanks: number
  /** Whether backs are printed. */
  backs: boolean
}

/** As many blank cards as are offered. */
export const BLANK_CARDS = 6

const LEAD_WORD: Record<MapTheme['kind'], string> = {
  personal: 'Personal theme',
  group: 'Group theme',
  theme: 'Theme',
  subtheme: 'Subtheme',
}

/** The cards of a map: those without a theme, then each theme leading its own, and blank ones. */
export function cutRuns(source: MapPaperSource, options: CutOptions): CutRun[] {
  const { items, themes } = source
  const held = new Set(themes.flatMap((theme) => theme.items))
  const hues = themeColours(source)
  const known = byId(items)

  function pieceCard(item: MapCard, theme?: MapTheme): CutCard {
    return {
      key: `${theme?.id ?? 'loose'}:${item.id}`,
      text: item.text,
      mark: markOf(source, item),
      theme: theme && { name: theme.name, hue: hues.get(theme.id) ?? '' },
      ...(options.backs
        ? { back: backOf(item, options.withSource) }
        : { source: options.withSource ? item.source : undefined }),
    }
  }
  function themeCards(theme: MapTheme): CutCard[] {
    const own = theme.items.flatMap((id) => known.get(id) ?? [])
    const back = {
      title: countOf(own.length, ...source.itemWord),
      holds: own.map(({ text }) => text),
    }
    const lead = { word: LEAD_WORD[theme.kind], hue: hues.get(theme.id) ?? '' }
    return [
      {
        key: `lead:${theme.id}`,
        text: theme.claim ?? theme.name,
        lead,
        ...(options.backs && { back }),
      },
      ...own.map((item) => pieceCard(item, theme)),
    ]
  }
  const blank = (_: unknown, place: number): CutCard => ({
    ...{ key: `blank:${place}`, text: '', blank: true },
    ...(options.backs && { back: { lines: 2 } }),
  })

  const loose = items.filter(({ id }) => !held.has(id)).map((item) => pieceCard(item))
  const groups = printOrder(themes).map(themeCards)
  const blanks = Array.from({ length: options.blanks }, blank)
  return [
    ...(options.loose && loose.length > 0 ? [{ kind: 'loose' as const, groups: [loose] }] : []),
    ...(options.themes && groups.length > 0
      ? [{ kind: 'themes' as const, groups: blanks.length > 0 ? [...groups, blanks] : groups }]
      : []),
  ]
}

/** Each theme before its subthemes. Those that are each other's parents come last. */
function printOrder(themes: readonly MapTheme[]): MapTheme[] {
  const known = byId(themes)
  const placed = new Set<MapTheme>()
  function place(theme: MapTheme): void {
    if (placed.has(theme)) return
    placed.add(theme)
    for (const other of themes) if (other.parentId === theme.id) place(other)
  }
  for (const theme of themes) if (!known.has(theme.parentId ?? '')) place(theme)
  themes.forEach(place)
  return [...placed]
}

function backOf({ back = {}, source }: MapCard, withSource: boolean): CardBack {
  const { holds, words = [], count = 0 } = back
  const place = withSource ? source : undefined
  if (holds) return { title: countOf(holds.length, 'statement'), holds, source: place }
  return {
    words: words.map((quote) => (withSource ? quote : { text: quote.text })),
    more: Math.max(0, count - words.length),
  }
}

/** Whether anything is printed behind a card. */
export const backHolds = (back: CardBack | undefined): back is CardBack =>
  Boolean(
    back && (back.title || back.words?.length || back.holds?.length || back.lines || back.source),
  )

/** The colour that a card shows: its theme's before its own. */
export const hueOf = ({ lead, theme, mark }: CutCard): string | undefined =>
  lead?.hue ?? theme?.hue ?? mark
