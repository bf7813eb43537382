import type { MapNode } from '../../../map/MapGraph'
import { mapSpacingFactor } from '../../../map/mapPreferences'
import { CARD_WIDTH } from '../cardSizes'
import type { CodeStack } from './codeStack'

/** What decides who stands beside whom. */
export interface ThemeHints {
  /** Theme ids in the order in which they are read. */
  order: readonly string[]
  /** By code node, the themes that hold it. */
  holders: ReadonlyMap<string, readonly string[]>
  /** By theme, the one that it is part of. */
  parents: ReadonlyMap<string, string>
  /** What is said between two themes. */
  relations: readonly { from: string; to: string; label: string }[]
}

/** A card with the codes that hang from it. */
export interface Family {
  card: MapNode
  codes: readonly MapNode[]
  stack: CodeStack
}

/** Pixels of the map. */
export interface Distances {
  /** Between columns of cards, and from one to the next. */
  beside: number
  column: number
  /** Between a card, with its codes, and the next one below. */
  below: number
  /** Between a card and its codes. */
  drop: number
}

export function distancesAt(spacing: number): Distances {
  const factor = mapSpacingFactor(spacing)
  const beside = 56 * factor
  return { beside, column: CARD_WIDTH + beside, below: 64 * factor, drop: 26 * factor }
}
