import type { MapStage } from '../stage/MapStage'
import type { Gesture } from './Gesture'

/** Moves the paper under the window. */
export const panMap = (stage: MapStage): Gesture => ({
  move: (by) => stage.pan(by),
  drop() {},
  cancel() {},
})
