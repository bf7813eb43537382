import type { MapPoint } from '../MapGraph'

/** The pointer, in window pixels. */
export interface PointerPlace extends MapPoint {
  alt: boolean
}

/** What becomes of a press that moves. */
export interface Gesture {
  move(by: MapPoint, pointer: PointerPlace): void
  drop(pointer: PointerPlace): void
  /** Ends it without doing what a drop would do. */
  cancel(): void
  /** Alt was pressed or let go, with the pointer at rest. */
  changeKeys?(alt: boolean): void
}
