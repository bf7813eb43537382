import { type BodyShape, MAP_BUBBLE_GAP, type MapBody } from './MapBody'

/** Up to here every body is compared with every other one. */
const FEW = 230

/** World pixels that two bodies may come closer by until they are looked for again. */
const LEEWAY = 48

/** How often one call may go through the map. A large one goes on with the next frame. */
export const passesFor = (count: number, least = 160, each = 3): number =>
  count > FEW ? 160 : Math.max(least, each * count)

/** For each body the later ones in the list that it could touch, in their order. */
export type LaterBodies = readonly (readonly number[])[]

/** Answers a function that tells who is near whom, as the bodies stand when it is called. */
export function nearBodies(
  bodies: readonly MapBody[],
  shapes: readonly BodyShape[],
): () => LaterBodies {
  if (bodies.length <= FEW) {
    const everyone = bodies.map((_, index) => index)
    const later = everyone.map((index) => everyone.slice(index + 1))
    return () => later
  }
  const room = shapes.map(({ r, hx, hy }) => r + Math.max(hx, hy) + (MAP_BUBBLE_GAP + LEEWAY) / 2)
  let seen: { x: number; y: number }[] = []
  let later: LaterBodies = []
  const isNear = ({ x, y }: MapBody, at: number) => {
    const then = seen[at]
    return then && Math.abs(x - then.x) < LEEWAY / 2 && Math.abs(y - then.y) < LEEWAY / 2
  }
  return () => {
    if (bodies.every(isNear)) return later
    seen = bodies.map(({ x, y }) => ({ x, y }))
    later = findLater(bodies, room)
    return later
  }
}

/** Looks only through the cells of a grid beside each body's own. `room` is half the side of its square. */
function findLater(bodies: readonly MapBody[], room: readonly number[]): LaterBodies {
  const cell = 2 * room.reduce((largest, side) => Math.max(largest, side), 1)
  const cells = new Map<number, number[]>()
  const later: number[][] = []
  for (let index = bodies.length - 1; index >= 0; index--) {
    const { x, y } = bodies[index] as MapBody
    const [column, row] = [Math.floor(x / cell), Math.floor(y / cell)]
    const near: number[] = []
    for (let beside = column - 1; beside <= column + 1; beside++) {
      for (let below = row - 1; below <= row + 1; below++) {
        for (const other of cells.get(cellKey(beside, below)) ?? []) {
          const reach = (room[index] as number) + (room[other] as number)
          const { x: otherX, y: otherY } = bodies[other] as MapBody
          if (Math.abs(otherX - x) < reach && Math.abs(otherY - y) < reach) near.push(other)
        }
      }
    }
    later[index] = near.sort((one, other) => one - other)
    const key = cellKey(column, row)
    const here = cells.get(key)
    if (here) here.push(index)
    else cells.set(key, [index])
  }
  return later
}

/** Cells far apart may share a key: the distance tells who is in them apart. */
const cellKey = (column: number, row: number): number => column * 100_003 + row
