import { createMapLinkedDrag } from '../createMapLinkedDrag'
import { LINK_LABEL_CHIP, mapLinkLabelPlacement, mapLinkLabelSpan } from '../linkGeometry'
import type { MapStage } from '../stage/MapStage'

/** Pixels beside a name. */
const AIR = 8

/** Whoever was put onto another node to say how they relate steps back, until there is room for what was said. */
export function makeRoomForName(stage: MapStage, sourceId: string, targetId: string): void {
  const { scene, motion } = stage
  // What counts is where they belong, not where they are on their way there.
  if (motion.isFlying) motion.finish()
  const [source, target] = [scene.find(sourceId), scene.find(targetId)]
  if (!source || !target) return
  const { gap, fits } = mapLinkLabelPlacement(source, target, LINK_LABEL_CHIP)
  if (fits) return
  const [x, y] = [source.x - target.x, source.y - target.y]
  const distance = Math.max(1, Math.hypot(x, y))
  const span = mapLinkLabelSpan(LINK_LABEL_CHIP, x / distance, y / distance)
  const way = (span + AIR - gap) / distance
  // What hangs on it comes along.
  const { following } = createMapLinkedDrag(scene.staying, scene.links, sourceId)
  const stepBack = () => {
    for (const body of scene.staying) {
      if (!following.has(body.id)) continue
      body.x += x * way
      body.y += y * way
    }
  }
  motion.rearrange(stepBack, sourceId, targetId)
}
