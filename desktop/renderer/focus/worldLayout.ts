/*
 * Works out the place of everything in the focus world from its width and height alone. The height
 * gives the cell, the unit of most distances, and the ground line. From these the furniture is set
 * from the right edge inwards, and the flowers get the space left of the table. The bee's stops
 * are derived last, from the finished places, so they follow whatever moves. Minimums in cells
 * hold where a small world leaves no room.
 */
import { clamp } from '../../shared/plain/clamp'
import { snap } from '../../shared/plain/snap'
import type { PixelGrid } from '../avatars/drawGrid'
import {
  BUSH_GRID,
  CLOUD_LONG_GRID,
  CLOUD_SMALL_GRID,
  FLOWER_GRID,
  FLOWER_SMALL_GRID,
  FLOWER_TALL_GRID,
  GRASS_TUFT_GRID,
  gridSize,
  HIVE_GRID,
  JAR_GRID,
  SIGN_FACE,
  SIGN_GRID,
  TABLE_GRID,
  TREE_GRID,
} from './pictureGrids'
import { WORLD_COLOURS } from './pixelPalette'

export interface Point {
  x: number
  y: number
}

export interface Rectangle extends Point {
  width: number
  height: number
}

export interface Sprite extends Point {
  grid: PixelGrid
  scale: number
}

export interface Hill {
  x: number
  width: number
  height: number
  colour: string
}

/** Where everything stands in a world of one size, in page pixels. */
export interface WorldLayout {
  width: number
  height: number
  /** Side of a cell of pixel art. */
  cell: number
  groundY: number
  grassDeep: number
  clouds: Sprite[]
  trees: Sprite[]
  tufts: Sprite[]
  flowers: Sprite[]
  hills: Hill[]
  hive: Rectangle
  table: Rectangle
  sign: Rectangle
  /** The part of the sign with the time. */
  face: Rectangle
  posts: Rectangle[]
  /** The jar that a harvest puts on the table. */
  jar: Rectangle & { scale: number }
  beeScale: number
  /** What the bee visits; the last is her home. */
  waypoints: Point[]
  home: Point
  /** Where she rests, just above the hive. */
  perch: Point
}

const sizeOf = (grid: PixelGrid, scale: number) => {
  const { width, height } = gridSize(grid)
  return { width: width * scale, height: height * scale }
}

export function worldLayout(width: number, height: number): WorldLayout {
  // A height of 327 gives 5.45, so cells of 5 pixels. A whole number keeps the cells equally
  // large.
  const cell = clamp(Math.round(height / 60), 3, 8)
  const groundY = snap(0.72 * height, cell)
  // Ten cells deep, or less where that would not leave two cells below the grass, but at least
  // one.
  const grassDeep = Math.min(10 * cell, Math.max(cell, height - groundY - 2 * cell))
  const ground = { width, cell, groundY, grassDeep }
  const furniture = placeFurniture(width, height, cell, groundY)
  const { hive, table, sign } = furniture
  // The bed ends three cells before the table, so the furniture has to be placed first; with the
  // table at 675 that is 675 - 15 = 660.
  const flowers = plantFlowers(Math.max(12 * cell, table.x - 3 * cell), cell, groundY)
  const hiveMiddle = hive.x + hive.width / 2
  // The second row of the door in `HIVE_GRID`, midway between its two columns.
  const home = { x: hiveMiddle, y: hive.y + 11 * cell }
  return {
    ...ground,
    ...furniture,
    height,
    flowers,
    clouds: hangClouds(width, cell),
    trees: plantTrees(ground),
    tufts: plantTufts(ground),
    hills: raiseHills(width, cell),
    beeScale: Math.max(0.5, cell / 7),
    waypoints: [
      ...flowers.map(({ x, y, grid, scale }) => ({
        x: x + sizeOf(grid, scale).width / 2,
        y: y + 3 * scale,
      })),
      { x: sign.x + sign.width / 2, y: sign.y + sign.height + 6 * cell },
      { x: (table.x + hive.x) / 2, y: groundY - 13 * cell },
      home,
    ],
    home,
    perch: { x: hiveMiddle, y: hive.y - 3 * cell },
  }
}

/** From the right edge inwards: the hive, the table, the sign. */
function placeFurniture(width: number, height: number, cell: number, groundY: number) {
  const hiveSize = sizeOf(HIVE_GRID, cell)
  // The foot stands one cell below the ground line, as the table's does: 235 - 80 + 5 = 160. In a
  // narrow world the minimum of four cells wins over the right margin.
  const hive = {
    x: Math.max(4 * cell, snap(width - hiveSize.width - 3 * cell, cell)),
    y: groundY - hiveSize.height + cell,
    ...hiveSize,
  }
  const tableSize = sizeOf(TABLE_GRID, cell)
  const table = {
    x: Math.max(2 * cell, hive.x - tableSize.width - 2 * cell),
    y: groundY - tableSize.height + cell,
    ...tableSize,
  }
  // Finer than the cell, yet whole: 0.7 × 5 = 3.5 gives 4, so the jar is 48 by 64 and, on a table
  // at 200, starts at 136.
  const scale = Math.max(2, Math.round(0.7 * cell))
  const jarSize = sizeOf(JAR_GRID, scale)
  const jar = {
    x: Math.round(table.x + (table.width - jarSize.width) / 2),
    y: table.y - jarSize.height,
    ...jarSize,
    scale,
  }
  return { hive, table, jar, ...placeSign(width, height, cell, groundY, table.x) }
}

function placeSign(width: number, height: number, cell: number, groundY: number, tableX: number) {
  const size = sizeOf(SIGN_GRID, cell)
  // At least two cells, the lower bound of the clamp, so the bounds can't cross when the table is
  // far left.
  const room = Math.max(2 * cell, tableX - size.width - 2 * cell)
  const sign = {
    x: clamp(snap(0.42 * width - size.width / 2, cell), 2 * cell, room),
    y: Math.max(2 * cell, snap(0.09 * height, cell)),
    ...size,
  }
  const top = sign.y + sign.height
  // Runs from the sign's lower edge to two cells below the ground line: 235 + 10 - 75 = 170.
  const post = { y: top, width: 2 * cell, height: Math.max(cell, groundY + 2 * cell - top) }
  // Posts two cells wide at 5 and 21 leave five of the sign's 28 cells free on either side.
  return {
    sign,
    face: {
      x: sign.x + SIGN_FACE.x * cell,
      y: sign.y + SIGN_FACE.y * cell,
      width: SIGN_FACE.width * cell,
      height: SIGN_FACE.height * cell,
    },
    posts: [5, 21].map((cells) => ({ x: sign.x + cells * cell, ...post })),
  }
}

function plantFlowers(bed: number, cell: number, groundY: number): Sprite[] {
  const scale = Math.max(2, Math.round(0.66 * cell))
  // `lift` is added to `y`: the larger it is, the lower the flower's foot stands in the picture.
  const kinds: [grid: PixelGrid, lift: number][] = [
    [FLOWER_GRID, 2 * cell],
    [FLOWER_TALL_GRID, 0],
    [FLOWER_SMALL_GRID, 5 * cell],
  ]
  return kinds.map(([grid, lift], i) => ({
    grid,
    scale,
    x: Math.round(bed * (0.12 + 0.28 * i)),
    y: groundY + cell + lift - sizeOf(grid, scale).height,
  }))
}

type Ground = Pick<WorldLayout, 'width' | 'cell' | 'groundY' | 'grassDeep'>

function plantTrees({ width, cell, groundY }: Ground): Sprite[] {
  const scale = Math.max(2, Math.round(0.42 * cell))
  const places: [grid: PixelGrid, share: number][] = [
    [TREE_GRID, 0.06],
    [BUSH_GRID, 0.2],
    [TREE_GRID, 0.72],
    [BUSH_GRID, 0.87],
  ]
  return places.map(([grid, share]) => ({
    grid,
    scale,
    x: Math.round(width * share),
    y: groundY - sizeOf(grid, scale).height + scale,
  }))
}

function plantTufts({ width, cell, groundY, grassDeep }: Ground): Sprite[] {
  const far = Math.max(1, Math.round(0.5 * cell))
  // The second row is lower on the grass and one step larger than the first, so it reads as
  // nearer.
  const row = (shares: number[], scale: number, y: number) =>
    shares.map((share) => ({ grid: GRASS_TUFT_GRID, scale, x: Math.round(width * share), y }))
  return [
    ...row([0.05, 0.17, 0.31, 0.47, 0.59, 0.81, 0.93], far, groundY + cell),
    ...row([0.11, 0.26, 0.4, 0.55, 0.68, 0.88], far + 1, groundY + Math.round(0.55 * grassDeep)),
  ]
}

function hangClouds(width: number, cell: number): Sprite[] {
  const scale = Math.max(2, Math.round(0.6 * cell))
  const at = (share: number) => Math.round(share * width)
  return [
    { grid: CLOUD_LONG_GRID, x: at(0.04), y: 2 * cell, scale },
    { grid: CLOUD_SMALL_GRID, x: at(0.66), y: 5 * cell, scale },
    { grid: CLOUD_SMALL_GRID, x: at(0.87), y: 2 * cell, scale: Math.max(2, scale - 1) },
  ]
}

function raiseHills(width: number, cell: number): Hill[] {
  const { hillFar, hillNear } = WORLD_COLOURS
  // Shares of the width, so the hills keep overlapping as it changes: the first starts beyond the
  // left edge and ends at 0.45, the second starts at 0.38. Only the heights are in cells.
  const hills: [x: number, width: number, cells: number, colour: string][] = [
    [-0.05, 0.5, 9, hillFar],
    [0.38, 0.54, 7, hillFar],
    [0.12, 0.46, 5, hillNear],
  ]
  return hills.map(([x, share, cells, colour]) => ({
    x: Math.round(x * width),
    width: Math.round(share * width),
    height: cells * cell,
    colour,
  }))
}
