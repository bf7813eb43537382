import type { MapPaperSource } from '../../../shared/paper/paper'
import type { MapPaperSnapshot } from '../../map/MapGraph'
import { ArrangedSheet, arrangedLandscape } from '../../paper/cards/ArrangedSheet'
import { CutSheet } from '../../paper/cards/CutSheet'
import { markOf, themeColours } from '../../paper/cards/cardColours'
import { cutPages } from '../../paper/cards/cutPages'
import type { CutRun } from '../../paper/cards/cutRuns'
import type { PageList } from '../../paper/ScaledPage'
import type { CardCut } from './useCardCut'

interface MapPagesParts {
  source: MapPaperSource
  runs: readonly CutRun[]
  cut: CardCut
  hasBacks: boolean
  /** Printed last, as it was arranged. */
  snapshot?: MapPaperSnapshot
}

/**
 * The pages to cut out, each with its back right behind it, and then the map as arranged. Only on screen do cards
 * turn over under the pointer.
 */
export function mapPages(parts: MapPagesParts, where: 'screen' | 'paper'): PageList {
  const { source, runs, cut, hasBacks, snapshot } = parts
  const { study, title } = source
  const { choice } = cut
  const backs = hasBacks ? cut.backs : undefined
  const isReady = choice && (backs || !hasBacks)
  const sides = hasBacks ? (['front', 'back'] as const) : (['front'] as const)
  const sheets = isReady
    ? cutPages(runs, choice).flatMap((page) => sides.map((side) => ({ page, side })))
    : []
  const count = sheets.length + (snapshot ? 1 : 0)

  return {
    count,
    isLandscape: (place) =>
      place === sheets.length && snapshot !== undefined && arrangedLandscape(snapshot),
    draw(place) {
      const sheet = sheets[place]
      const about = { study, title, number: place + 1, total: count }
      if (sheet && choice) {
        const turns = hasBacks && where === 'screen'
        return <CutSheet {...about} {...sheet} choice={choice} backs={backs} turns={turns} />
      }
      return snapshot && <ArrangedSheet {...about} {...coloursOf(source)} snapshot={snapshot} />
    },
  }
}

/** What the arranged map takes from what is stored now: words and colours, by node. */
function coloursOf(source: MapPaperSource) {
  const { map, labels, items, themes } = source
  const hues = themeColours(source)
  return {
    map,
    labels,
    hues: new Map(themes.map(({ id, node }) => [node, hues.get(id) ?? ''])),
    marks: new Map(items.map((item) => [item.node, markOf(source, item)])),
  }
}
