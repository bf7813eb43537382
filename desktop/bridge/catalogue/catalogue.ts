import type { Methods } from '../operation'
import { settings } from './settings'

/** Every request the page can make, by group and operation. The bridge object, the registry and the page's handle are made from it. */
export const catalogue = {
  settings,
}

export type Catalogue = typeof catalogue

/** The one object through which the page reaches the main process. */
export type Kelpwick = Methods<Catalogue>
