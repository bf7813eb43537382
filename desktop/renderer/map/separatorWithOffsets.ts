import { Crowd } from './Crowd'
import type { MapBody } from './MapBody'
import type { MapPoint } from './MapGraph'

/**
 * Answers a function that keeps bodies apart both where they are and where they are with their offsets, so that
 * neither the drifting nor the resting map has overlaps.
 */
export function separatorWithOffsets(
  bodies: readonly MapBody[],
  offsets: readonly MapPoint[],
): (passes: number) => number {
  const here = new Crowd(bodies)
  const there = new Crowd(bodies)
  const axes = [
    [here.x, there.x, Float64Array.from(offsets, ({ x }) => x)],
    [here.y, there.y, Float64Array.from(offsets, ({ y }) => y)],
  ] as const
  return (passes) => {
    here.read()
    let largest = 0
    for (let pass = 0, shift = 1; pass < passes && shift >= 0.005; pass++) {
      shift = here.separate(1)
      for (const [own, moved, offset] of axes) add(moved, own, offset, 1)
      shift = Math.max(shift, there.separate(1))
      for (const [own, moved, offset] of axes) add(own, moved, offset, -1)
      largest = Math.max(largest, shift)
    }
    here.write()
    return largest
  }
}

function add(sum: Float64Array, places: Float64Array, offsets: Float64Array, sign: 1 | -1): void {
  for (let at = 0; at < sum.length; at++) {
    sum[at] = (places[at] as number) + sign * (offsets[at] as number)
  }
}
