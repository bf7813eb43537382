import type { Code } from '../../../shared/coding/codes'
import { addTo } from '../../../shared/plain/addTo'
import { byId } from '../../../shared/plain/byId'
import { themeName } from '../../../shared/reflexive/themes'
import { codeNodeId } from '../../map/codeNodes'
import type { MapGraph, MapLink, MapNode, MapPoint } from '../../map/MapGraph'
import { codePillSize, LOOSE_SIZE, themeCardSize } from './cardSizes'
import { mapFonts } from './measureWords'
import type { MapTheme } from './themesOnMap'

/** The node of the codes that are in no theme. */
export const LOOSE = 'loose'
export const LOOSE_LABEL = 'Not yet in a theme'

/** Lengths at rest, from a card to its codes, to a part of it, and to what it is related to. */
const LENGTH = { code: 210, parent: 230, relation: 430 } as const

/** Between the first places of cards. */
const COLUMN = 360
const ROW = 250

interface ThematicMapParts {
  /** Those in use, in their order. */
  themes: readonly MapTheme[]
  /** Those in use, in the order of the codebook. */
  codes: readonly Code[]
  /** Ids of the cards whose codes are shown. */
  open: ReadonlySet<string>
}

/** The themes that hold each code of the map, in their order. Codes in no theme are left out. */
export function holdersOf({
  themes,
  codes,
}: Pick<ThematicMapParts, 'themes' | 'codes'>): ReadonlyMap<string, MapTheme[]> {
  const known = byId(codes)
  const holders = new Map<string, MapTheme[]>()
  for (const theme of themes) {
    for (const codeId of theme.codeIds) if (known.has(codeId)) addTo(holders, codeId, theme)
  }
  return holders
}

/** Themes as cards, with the codes of those that are open, and how they belong together. */
export function thematicGraph({ themes, codes, open }: ThematicMapParts): MapGraph {
  const fonts = mapFonts()
  const known = byId(codes)
  const live = byId(themes)
  const holders = holdersOf({ themes, codes })
  const columns = Math.max(1, Math.ceil(Math.sqrt(themes.length)))
  const loose = codes.filter(({ id }) => !holders.has(id)).map(({ id }) => id)

  const cards = themes.map((theme, place): MapNode => {
    const isSubtheme = live.has(theme.parentId ?? '')
    return {
      id: theme.id,
      kind: 'theme',
      label: themeName(theme),
      x: ((place % columns) - (columns - 1) / 2) * COLUMN,
      y: Math.floor(place / columns) * ROW,
      ...themeCardSize(theme, isSubtheme, fonts),
    }
  })
  if (loose.length > 0) {
    const y = (Math.ceil(themes.length / columns) + 0.2) * ROW
    cards.push({ id: LOOSE, kind: 'loose', label: LOOSE_LABEL, x: 0, y, ...LOOSE_SIZE })
  }

  const shown = new Map<string, MapNode>()
  const links: MapLink[] = []
  for (const card of cards) {
    if (!open.has(card.id)) continue
    const held = card.id === LOOSE ? loose : (live.get(card.id)?.codeIds ?? [])
    const ids = held.filter((id) => known.has(id))
    for (const [place, id] of ids.entries()) {
      if (shown.has(id)) continue
      const { lines: _lines, ...size } = codePillSize(known.get(id)?.name ?? '', fonts)
      shown.set(id, {
        id: codeNodeId(id),
        kind: 'code',
        label: known.get(id)?.name ?? '',
        parent: card.id,
        ...fan(card, ids.length, place),
        ...size,
      })
      const others = (holders.get(id) ?? []).filter((theme) => theme.id !== card.id)
      for (const source of [...others.map((theme) => theme.id), card.id]) {
        links.push({ source, target: codeNodeId(id), length: LENGTH.code, kind: 'code' })
      }
    }
  }
  return {
    nodes: [...cards, ...shown.values()],
    links: [...links, ...themes.flatMap((theme) => linksOf(theme, live))],
  }
}

/** From a theme's parent to it, and from it to those that it says it is related to. */
function linksOf(theme: MapTheme, live: ReadonlyMap<string, MapTheme>): MapLink[] {
  const { id, parentId = '', relations = [] } = theme
  const isOther = (otherId: string) => otherId !== id && live.has(otherId)
  return [
    ...(isOther(parentId)
      ? [{ source: parentId, target: id, length: LENGTH.parent, kind: 'parent' }]
      : []),
    ...relations
      .filter(({ targetId }) => isOther(targetId))
      .map(({ targetId, label }) => ({
        source: id,
        target: targetId,
        length: LENGTH.relation,
        kind: 'relation',
        label,
      })),
  ]
}

const MOST_IN_RING = 9
/** Radians between two codes of a ring. */
const APART = 0.5

/** Where a code first stands below its card: in rings that are wider than they are high. */
export function fan(card: MapPoint, count: number, place: number): MapPoint {
  const ring = Math.floor(place / MOST_IN_RING)
  const inRing = Math.min(MOST_IN_RING, count - ring * MOST_IN_RING)
  const angle = Math.PI / 2 + APART * ((place % MOST_IN_RING) - (inRing - 1) / 2)
  const radius = LENGTH.code + ring * 70
  return {
    x: card.x + Math.cos(angle) * radius * 1.25,
    y: card.y + Math.sin(angle) * radius * 0.8,
  }
}
