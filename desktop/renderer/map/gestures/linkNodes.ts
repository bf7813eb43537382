import { askForLinkName } from '../askForLinkName'
import type { MapLinkedDrag } from '../createMapLinkedDrag'
import type { MapNode, MapPoint } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'
import type { Gesture, PointerPlace } from './Gesture'
import { nearestTarget, targetAt } from './linkTargets'
import { standBeside } from './standBeside'

/** World pixels from the dragged node, within which a possible target holds still. */
const REACH = 24

/** Puts a node onto another one, or anywhere else. */
export function linkNodes(stage: MapStage, source: MapNode): Gesture {
  const { motion, view } = stage
  let target: MapNode | undefined
  let last: PointerPlace | undefined

  function carry(by: MapPoint) {
    if (isElastic(stage, source)) holdTargets(stage, source, motion.drag(source.id, by))
    else motion.carry(source.id, by)
  }

  function say(pointer: PointerPlace) {
    const { dropText, missText } = stage.host
    const { alt } = pointer
    last = pointer
    stage.say(target ? dropText?.(target, source, { alt }) : missText?.(source), pointer)
  }

  function clear() {
    stage.markTarget(undefined)
    stage.say(undefined)
  }

  function link(target: MapNode, pointer: PointerPlace) {
    const { host } = stage
    // Whatever was drawn along goes back, and so do two equals that are related.
    motion.takeBack()
    const areEquals = host.nameLink !== undefined && source.kind === target.kind
    // What hangs under somebody looks for its place anew once it hangs somewhere else.
    if (!host.claims && !areEquals && !source.parent) standBeside(stage, source.id, target.id)
    stage.drops.add(async (host) => {
      if (!host.canLinkNodes?.(source, target)) return
      await host.linkNodes?.(source, target, pointer)
      if (host.nameOnLink !== false) await askForLinkName(host, source, target)
    })
  }

  function miss(pointer: PointerPlace) {
    const { host } = stage
    const near = nearestTarget(stage, source, view.onMap(pointer))
    if (host.claims && near && !isElastic(stage, source)) motion.takeBack()
    else motion.release()
    host.onMiss?.(source, near)
  }

  return {
    move(by, pointer) {
      carry(view.scaled(by))
      target = targetAt(stage, source, view.onMap(pointer))
      stage.markTarget(target?.id)
      say(pointer)
    },
    changeKeys(alt) {
      if (last && stage.host.claims) say({ ...last, alt })
    },
    drop(pointer) {
      clear()
      if (!target) miss(pointer)
      else if (stage.host.canLinkNodes?.(source, target)) link(target, pointer)
      else motion.release()
    },
    cancel() {
      clear()
      motion.takeBack()
    },
  }
}

const isElastic = ({ host: { elasticLinking } }: MapStage, node: MapNode): boolean =>
  typeof elasticLinking === 'function' ? elasticLinking(node) : elasticLinking === true

/** Whatever the node could be put onto lets it come near. */
function holdTargets({ host, nodes }: MapStage, source: MapNode, drag: MapLinkedDrag): void {
  const grabbed = drag.byId.get(source.id)
  if (!grabbed) return
  for (const node of nodes) {
    const body = drag.byId.get(node.id)
    // Participants hold still during every drag.
    if (!body || body === grabbed || node.kind === 'case') continue
    if (host.claims && drag.following.has(node.id)) continue
    if (!host.canLinkNodes?.(source, node)) continue
    const distance = Math.hypot(body.x - grabbed.x, body.y - grabbed.y)
    body.held = distance < (body.width + grabbed.width) / 2 + REACH
  }
}
