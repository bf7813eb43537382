import { Crowd } from './Crowd'
import type { MapBody } from './MapBody'
import { passesFor } from './nearBodies'

/** Pushes bodies apart until nothing overlaps, and answers the largest single shift. */
export function separateMapBodies(
  bodies: readonly MapBody[],
  passes = passesFor(bodies.length),
): number {
  const crowd = new Crowd(bodies)
  const shift = crowd.separate(passes)
  crowd.write()
  return shift
}
