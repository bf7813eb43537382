import type { Code } from '../../../shared/coding/codes'
import type { MapTheme } from './themesOnMap'

/** Themes as cards, or all of them with their codes, to sort these. */
export type MapLevel = 'themes' | 'codes'

/** What is on the thematic map. */
export interface MapContent {
  themes: readonly MapTheme[]
  codes: readonly Code[]
  /** The themes that hold a code, by its id. Codes in no theme are left out. */
  holders: ReadonlyMap<string, readonly MapTheme[]>
  level: MapLevel
  /** Ids of the cards that show their codes. */
  open: ReadonlySet<string>
}
