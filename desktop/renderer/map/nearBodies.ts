import { addTo } from '../../shared/plain/addTo'

/** In a map of many nodes, only neighbours are compared. */
export const isLarge = (count: number): boolean => count > 230

/** World pixels that two bodies may come closer by until they are looked for again. */
const LEEWAY = 120

/** How often one call may go through the map. A large one goes on with the next frame. */
export const passesFor = (count: number, least = 160, each = 3): number =>
  isLarge(count) ? 160 : Math.max(least, each * count)

/** For each body the later ones in the list that it could touch, in their order. */
type LaterBodies = readonly (readonly number[])[]

/**
 * Answers a function that tells who is near whom, as the bodies stand when it is called. `room` is half the side of
 * the square that each one needs. Where bodies are thrown about, so that they may pass others within one turn, a
 * map that isn't large has everyone near everyone.
 */
export function nearBodies(
  x: Float64Array,
  y: Float64Array,
  room: Float64Array,
): (areThrownAbout?: boolean) => LaterBodies {
  const everyone = Array.from(x, (_, index) => index)
  const all = !isLarge(x.length) && everyone.map((index) => everyone.slice(index + 1))
  const [seenX, seenY] = [new Float64Array(x.length).fill(Number.NaN), new Float64Array(x.length)]
  const isStillNear = (place: number, at: number) =>
    Math.abs(place - (seenX[at] as number)) < LEEWAY / 2 &&
    Math.abs((y[at] as number) - (seenY[at] as number)) < LEEWAY / 2
  let later: LaterBodies = []
  return (areThrownAbout = false) => {
    if (all && areThrownAbout) return all
    if (x.every(isStillNear)) return later
    seenX.set(x)
    seenY.set(y)
    later = findLater(x, y, room)
    return later
  }
}

/** For each body all that it could touch as they stand now, earlier and later ones. */
export function bodiesAround(x: Float64Array, y: Float64Array, room: Float64Array): number[][] {
  const around: number[][] = Array.from(x, () => [])
  findLater(x, y, room).forEach((later, index) => {
    around[index]?.push(...later)
    for (const other of later) around[other]?.push(index)
  })
  return around
}

/** Looks only through the cells of a grid beside each body's own. */
function findLater(x: Float64Array, y: Float64Array, room: Float64Array): LaterBodies {
  const side = 2 * room.reduce((largest, own) => Math.max(largest, own), 1) + LEEWAY
  const cells = new Map<number, number[]>()
  const later: number[][] = []
  for (let index = x.length - 1; index >= 0; index--) {
    const [ownX, ownY] = [x[index] as number, y[index] as number]
    const [column, row] = [Math.floor(ownX / side), Math.floor(ownY / side)]
    const near: number[] = []
    for (let cell = 0; cell < 9; cell++) {
      const key = cellKey(column - 1 + (cell % 3), row - 1 + Math.floor(cell / 3))
      for (const other of cells.get(key) ?? []) {
        const reach = (room[index] as number) + (room[other] as number) + LEEWAY
        const isNear =
          Math.abs((x[other] as number) - ownX) < reach &&
          Math.abs((y[other] as number) - ownY) < reach
        if (isNear) near.push(other)
      }
    }
    later[index] = near.sort((one, other) => one - other)
    addTo(cells, cellKey(column, row), index)
  }
  return later
}

/** Cells far apart may share a key: the distance tells who is in them apart. */
const cellKey = (column: number, row: number): number => column * 100_003 + row
