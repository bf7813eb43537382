import type { MapPaperSnapshot } from '../../map/MapGraph'
import type { CardShape } from '../../paper/cards/cardSizes'

/** What a researcher wants on the pages of a map. A map that hasn't got something leaves the wish as it is. */
export interface PagesWanted {
  loose: boolean
  themes: boolean
  blanks: boolean
  arranged: boolean
  shape: CardShape
  backs: boolean
  /** Whether cards say where their words came from. */
  withSource: boolean
}

/** As every opening begins. */
export const pagesWanted = (shape?: MapPaperSnapshot['shape']): PagesWanted => ({
  loose: true,
  themes: true,
  blanks: true,
  arranged: false,
  shape: shape === 'circles' ? 'bubbles' : 'cards',
  backs: true,
  withSource: true,
})
