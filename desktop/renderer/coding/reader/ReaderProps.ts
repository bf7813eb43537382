import type { ReaderHost } from './ReaderHost'
import type { ReaderPane } from './ReaderPane'
import type { Material } from './useMaterial'

/** What every part of the reader is given: the visit, what the studio handed over, and what is stored. */
export interface ReaderProps {
  pane: ReaderPane
  host: ReaderHost
  material: Material
}
