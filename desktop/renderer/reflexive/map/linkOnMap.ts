/*
 * Decides what dragging one card onto another means, and what is said meanwhile. A dropped code
 * goes through dropCode, which takes it out, moves it or adds it, while a theme dropped on a theme
 * is handed to askAboutThemes. dropText tests the same conditions in the same order as dropCode,
 * so a change to one needs the same change in the other, or the text promises something else than
 * the drop does.
 */
import { themeName } from '../../../shared/reflexive/themes'
import { codeIdOf } from '../../map/codeNodes'
import type { MapNode } from '../../map/MapGraph'
import type { MapDrop, MapLinking } from '../../map/MapHost'
import type { ThemeDesk } from '../themes/ThemeDesk'
import { linkCodes, moveCode, relate, takeOutCode, unrelate } from '../themes/themeActions'
import type { MapContent } from './MapContent'
import { LOOSE } from './thematicGraph'

interface LinkingParts {
  desk: ThemeDesk
  content: MapContent
  /** Tells the researcher something for a moment. */
  say: (message: string) => void
  /** Asks what is meant by putting one theme onto another. */
  askAboutThemes: (source: MapNode, target: MapNode, drop: MapDrop) => void
  /** Somebody has found out how codes are dragged. */
  hasLearned: () => void
}

const quoted = (theme: { name: string }) => `“${themeName(theme)}”`

/** What it means to drag codes and themes onto each other. */
export function linkOnMap(parts: LinkingParts): MapLinking {
  const { desk, content, say, askAboutThemes, hasLearned } = parts
  // Gives an empty list when there is no node or no theme holds the code, so callers can count and
  // search without checking first.
  const holdersOf = (node: MapNode | undefined) =>
    (node && content.holders.get(codeIdOf(node) ?? '')) || []
  const holds = (theme: MapNode, code: MapNode | undefined) =>
    holdersOf(code).some(({ id }) => id === theme.id)

  function dropCode(codeId: string, code: MapNode, target: MapNode, alt: boolean) {
    const holders = holdersOf(code)
    const [holder, another] = holders
    // Called before the outcome is known, so a drop onto a theme that already holds the code
    // counts too.
    hasLearned()
    // Here the code leaves all of its themes at once, not just one.
    if (target.id === LOOSE) {
      const ids = holders.map(({ id }) => id)
      return takeOutCode(desk, codeId, ids)
    }
    if (holds(target, code)) return say(`Already in “${target.label}”.`)
    // Only a code with exactly one holder moves. With the alt key, or with no holder or several,
    // it is added and keeps the themes it has: held by A and B and dropped on C, it ends up in all
    // three.
    if (holder && !another && !alt) return moveCode(desk, codeId, holder.id, target.id)
    return linkCodes(desk, [codeId], target.id)
  }

  return {
    // Themes go only onto themes. A code also goes onto the loose card, but only while some theme
    // holds it, as there would be nothing to take it out of otherwise.
    canLinkNodes(source, target) {
      if (source.id === target.id) return false
      if (source.kind === 'theme') return target.kind === 'theme'
      if (source.kind !== 'code') return false
      return target.kind === 'theme' || (target.id === LOOSE && holdersOf(source).length > 0)
    },
    linkNodes(source, target, drop) {
      const codeId = codeIdOf(source)
      // A source without a code id must be a theme, since canLinkNodes admits no other kind
      // besides codes.
      if (codeId === undefined) return askAboutThemes(source, target, drop)
      return dropCode(codeId, source, target, drop.alt)
    },
    dropText(target, source, { alt } = { alt: false }) {
      const name = `“${target.label}”`
      if (source?.kind === 'theme') return `Relate, combine or make part of ${name}…`
      const holders = holdersOf(source)
      if (target.id === LOOSE) return `Take out of ${holders.map(quoted).join(' and ')}`
      if (holds(target, source)) return `Already in ${name}`
      if (holders.length === 1 && !alt) return `Move to ${name} · ⌥ keeps it in both`
      return `Add to ${name}`
    },
    missText: (source) =>
      source.kind === 'code' && holdersOf(source).length === 0
        ? 'Drop inside a theme to add it'
        : '',
    // A near theme is named even if the code already has a holder. Without one near, only a code
    // in no theme gets a message; for others nothing is said, and nothing changes in either case.
    onMiss(source, near) {
      if (source.kind !== 'code') return
      if (near?.kind === 'theme') say(`Not added: drop inside “${near.label}” to add it there.`)
      else if (holdersOf(source).length === 0) say('Not added: drop inside a theme to add it.')
    },
    // A theme takes its codes along.
    elasticLinking: ({ kind }) => kind === 'theme',
    linkLabels: true,
    nameOnLink: false,
    nameLink: (source, target) => relate(desk, source.id, target.id),
    unlinkNodes: (source, target) => void unrelate(desk, source.id, target.id),
  }
}
