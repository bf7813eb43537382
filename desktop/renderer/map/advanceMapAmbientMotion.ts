/*
 * Moves the nodes of a resting map a little further along their drift, by changing offsets,
 * velocities and times in place while the rest places stay. Forces from wandering, tethers and
 * nearness are first summed for the whole map, before anybody moves. Then the nodes move one after
 * another, so a later node meets the earlier ones where they have just gone, and a step ends at
 * its first contact.
 */
import { clamp } from '../../shared/plain/clamp'
import { type AmbientNode, MAX_MAP_EXCURSION, type MapAmbientMotion } from './ambientMotion'
import { MAP_BUBBLE_GAP, mapBodyRadius } from './MapBody'
import type { MapPoint } from './MapGraph'

interface Drift {
  /** The movement preference, 0 to 100. */
  amount: number
  paused?: boolean
  reduced?: boolean
  /** The ids of those that stay still. */
  held?: ReadonlySet<string>
}

/** Lets a map drift on by some seconds, and answers whether anything moved. */
export function advanceMapAmbientMotion(
  { nodes, tethers }: MapAmbientMotion,
  seconds: number,
  { amount, paused = false, reduced = false, held = new Set() }: Drift,
): boolean {
  const time = clamp(seconds, 0, 0.05)
  if (paused || reduced || amount <= 0 || time === 0) return false
  const strength = Math.min(1, amount / 100)
  const forces = nodes.map((node) => {
    // A held node's clock stands still, so its circling goes on from the same point once it is let
    // go.
    if (!held.has(node.id)) node.time += time
    return wander(node, strength)
  })
  keepLengths(nodes, tethers, forces)
  keepComfort(nodes, forces)

  let hasMoved = false
  nodes.forEach((node, index) => {
    if (held.has(node.id)) {
      // Its offset stays, so others still stop at it; speed from before is dropped and doesn't
      // carry it off on release.
      node.velocity = { x: 0, y: 0 }
      return
    }
    const { velocity } = node
    const force = forces[index] as MapPoint
    const glide = Math.exp(-4.8 * time)
    velocity.x = (velocity.x + force.x * time) * glide
    velocity.y = (velocity.y + force.y * time) * glide
    // At most 14 pixels a second at amount 50, and 26 at 100. It is stored before the move, which
    // reads it and may change it on contact.
    node.velocity = shortened(velocity, 2 + 24 * strength)
    if (drift(nodes, node, time, held)) hasMoved = true
  })
  return hasMoved
}

/** Draws a node to a place that circles around its own. */
function wander({ time, phase, offset }: AmbientNode, strength: number): MapPoint {
  const cycle = (2 * Math.PI * time) / (22 - 12 * strength)
  // Grows from 0 at time 0, so a new node leaves its rest place gently. At full strength it nears
  // 21.2 pixels on each axis, so up to 30 diagonally, which `drift` cuts to 24.
  const reach = ((2 + 28 * strength) / Math.SQRT2) * (1 - Math.exp(-time / 1.4))
  return {
    x: 7 * (Math.sin(cycle + phase) * reach - offset.x),
    y: 7 * (Math.cos(0.87 * cycle + 1.3 * phase) * reach - offset.y),
  }
}

function keepLengths(
  nodes: readonly AmbientNode[],
  tethers: MapAmbientMotion['tethers'],
  forces: readonly MapPoint[],
): void {
  for (const { a, b, length } of tethers) {
    const way = between(nodes[a] as AmbientNode, nodes[b] as AmbientNode)
    pull(forces[a], forces[b], way, 0.6 * (way.distance - length))
  }
}

function keepComfort(nodes: readonly AmbientNode[], forces: readonly MapPoint[]): void {
  nodes.forEach((node, index) => {
    for (const at of node.neighbours) {
      if (at < index) continue
      const other = nodes[at] as AmbientNode
      const way = between(node, other)
      // The push starts 10 pixels before the gap at which a step is stopped: 4 pixels short of
      // comfort gives 0.9 * -4 = -3.6.
      const comfort = mapBodyRadius(node) + mapBodyRadius(other) + MAP_BUBBLE_GAP + 10
      if (way.distance < comfort)
        pull(forces[index], forces[at], way, 0.9 * (way.distance - comfort))
    }
  })
}

interface Way extends MapPoint {
  distance: number
}

const shownAt = ({ x, y, offset }: AmbientNode): MapPoint => ({ x: x + offset.x, y: y + offset.y })

function between(one: AmbientNode, other: AmbientNode): Way {
  const [from, to] = [shownAt(one), shownAt(other)]
  const [x, y] = [to.x - from.x, to.y - from.y]
  return { x, y, distance: Math.max(1, Math.hypot(x, y)) }
}

/** Towards each other, or apart where the force is below 0. */
function pull(one: MapPoint | undefined, other: MapPoint | undefined, way: Way, force: number) {
  if (!one || !other) return
  one.x += (way.x / way.distance) * force
  one.y += (way.y / way.distance) * force
  other.x -= (way.x / way.distance) * force
  other.y -= (way.y / way.distance) * force
}

function shortened({ x, y }: MapPoint, longest: number): MapPoint {
  const length = Math.hypot(x, y)
  return length > longest ? { x: (x / length) * longest, y: (y / length) * longest } : { x, y }
}

/** Moves a node as far as it gets before it would touch another one, and passes on some of its speed there. */
function drift(
  nodes: readonly AmbientNode[],
  node: AmbientNode,
  time: number,
  held: ReadonlySet<string>,
): boolean {
  const { offset, velocity } = node
  const aim = { x: offset.x + velocity.x * time, y: offset.y + velocity.y * time }
  const end = shortened(aim, MAX_MAP_EXCURSION)
  const step = { x: end.x - offset.x, y: end.y - offset.y }
  if (Math.hypot(step.x, step.y) < 1e-6) return false

  let free = 1
  let contact: AmbientNode | undefined
  for (const at of node.neighbours) {
    const other = nodes[at] as AmbientNode
    const touch = whenTouching(node, other, step, free)
    if (touch >= free) continue
    free = touch
    contact = other
  }
  node.offset = { x: offset.x + step.x * free, y: offset.y + step.y * free }
  if (contact) bump(node, contact, held.has(contact.id))
  return free > 0
}

/** The part of a step after which a node touches another one; the part that is free anyway, if it doesn't. */
function whenTouching(node: AmbientNode, other: AmbientNode, step: MapPoint, free: number): number {
  const [own, others] = [shownAt(node), shownAt(other)]
  const [x, y] = [own.x - others.x, own.y - others.y]
  const minimum = mapBodyRadius(node) + mapBodyRadius(other) + MAP_BUBBLE_GAP - 0.01
  const along = x * step.x + y * step.y
  // A step away or sideways brings no contact, so a node that is already too close can still
  // leave.
  if (along >= 0) return free
  const length = step.x ** 2 + step.y ** 2
  const closest = clamp(-along / length, 0, free)
  if (Math.hypot(x + step.x * closest, y + step.y * closest) >= minimum) return free
  // The smaller root is the first moment when the centres are `minimum` apart. With minimum 100, x
  // 110 and a step of -20, along is -2200, length 400 and root 4000000, so (2200 - 2000) / 400 =
  // 0.5 of the step is free.
  const root = along ** 2 - length * (x ** 2 + y ** 2 - minimum ** 2)
  return root < 0 ? free : Math.max(0, (-along - Math.sqrt(root)) / length)
}

/**
 * Takes from the node the speed at which it nears the contact and gives the contact 35 percent of
 * it: -10 against one at rest becomes 0 and -3.5. A held contact gets none, as it has to stay
 * still.
 */
function bump(node: AmbientNode, contact: AmbientNode, isHeld: boolean): void {
  const { x, y, distance } = between(contact, node)
  const way = { x: x / distance, y: y / distance }
  const closing =
    (node.velocity.x - contact.velocity.x) * way.x + (node.velocity.y - contact.velocity.y) * way.y
  if (closing >= 0) return
  node.velocity.x -= closing * way.x
  node.velocity.y -= closing * way.y
  if (isHeld) return
  contact.velocity.x += 0.35 * closing * way.x
  contact.velocity.y += 0.35 * closing * way.y
}
