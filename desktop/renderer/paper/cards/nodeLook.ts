import type { CSSProperties } from 'react'
import type { PaperMap } from '../../../shared/paper/paper'
import { clamp } from '../../../shared/plain/clamp'
import type { MapKind, MapPaperNode } from '../../map/MapGraph'
import { longestWord } from '../../map/mapWords'
import { participantColours, tint } from './cardColours'
import { isRound } from './linkPaths'

export interface NodeColours {
  map: PaperMap
  /** Of themes, by node. */
  hues: ReadonlyMap<string, string>
  /** Of cards, by node. */
  marks: ReadonlyMap<string, string | undefined>
}

const KIND: Record<MapKind, [fill: string, border: string, style: string, width: number]> = {
  pet: ['#e0e8dd', '#c5d5bf', 'solid', 2],
  get: ['#e9e3ed', '#d6cbde', 'double', 4],
  es: ['#efe8da', '#e1d5ba', 'solid', 1],
  loose: ['#edeae0', '#ddd8c5', 'dashed', 1.5],
  case: ['#dee8ed', '#c1d5dd', 'solid', 2],
  theme: ['#ffffff', '#c9c1b2', 'solid', 1.5],
  code: ['#ffffff', '#d9d2c5', 'solid', 1],
}

/** Below this scale, the names of a large map take all the room that they have. */
const FROM_AFAR = 0.46

/** Of the map. No usual word is broken. */
function sizeOfWords({ kind, w }: MapPaperNode, words: string, scale: number): number {
  if (kind === 'es' || kind === 'code') return 12.5
  if (scale >= FROM_AFAR || kind === 'theme') return 14.5
  return clamp((1.45 * w) / longestWord(words), 14.5, 0.135 * w)
}

/** How a node of the arranged map is drawn on paper. Sizes are of the map, the scale makes pixels of them. */
export function nodeLook(
  node: MapPaperNode,
  words: string,
  scale: number,
  { map, hues, marks }: NodeColours,
): CSSProperties {
  const { id, kind, colour, participant } = node
  const isSmall = kind === 'es' || kind === 'code'
  const [fill, border, borderStyle, width] = KIND[kind] ?? KIND.theme
  const fontSize = sizeOfWords(node, words, scale) * scale
  const look = {
    padding: Math.max(1.5, 10 * scale),
    borderRadius: isRound(node) ? '50%' : 12 * scale,
    fontFamily: kind === 'case' ? 'var(--map-labels)' : undefined,
    fontSize: Math.max(5, fontSize),
    fontWeight: isSmall ? 400 : 600,
    background: fill,
    borderColor: border,
    borderStyle,
    borderWidth: Math.max(0.5, width * scale),
    ...(kind === 'code' && {
      // Its frame was measured for its name in the face of the page.
      ...{ padding: `0 ${10 * scale}px`, fontFamily: 'var(--font-sans)', fontSize },
      borderRadius: (node.h * scale) / 2,
    }),
  }
  const hue = kind === 'theme' ? hues.get(id) : undefined
  if (hue) {
    const rim = { borderColor: tint(hue, 0.55), borderStyle: 'solid' }
    return { ...look, ...rim, borderWidth: Math.max(0.6, 1.6 * scale), background: tint(hue, 0.08) }
  }
  if (map === 'ipa-group' && participant !== undefined && kind !== 'get') {
    const own = participantColours(participant)
    look.background = kind === 'es' ? tint(own.fill, 0.65) : own.fill
    look.borderColor = own.border
  }
  const mark = isSmall ? colour || marks.get(id) : undefined
  const ring = mark && `inset 0 0 0 ${Math.max(0.8, 2 * scale)}px ${mark}`
  return { ...look, boxShadow: ring }
}
