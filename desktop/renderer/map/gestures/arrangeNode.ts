import type { MapNode } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'
import type { Gesture } from './Gesture'

/** Puts a node somewhere else; what hangs on it follows. */
export function arrangeNode({ motion, view, host }: MapStage, { id }: MapNode): Gesture {
  return {
    move: (by) => void motion.drag(id, view.scaled(by)),
    drop: () => motion.release(),
    cancel: () => (host.claims ? motion.takeBack() : motion.letGo()),
  }
}
