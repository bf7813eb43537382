import { drawGrid } from '../avatars/drawGrid'
import { SIGN_GRID, TABLE_GRID } from './pictureGrids'
import { PIXEL_PALETTE, WORLD_COLOURS } from './pixelPalette'
import type { Hill, Sprite, WorldLayout } from './worldLayout'

const { grass, grassDark, soil, soilDark, wood, woodDark } = WORLD_COLOURS

/** Everything that stands still before the sky, but for the hive. */
export function drawLand(context: CanvasRenderingContext2D, layout: WorldLayout): void {
  const { cell, groundY, clouds, hills, trees, posts, sign, tufts, flowers, table } = layout
  const drawAll = (sprites: readonly Sprite[]) => {
    for (const { grid, x, y, scale } of sprites) drawGrid(context, grid, x, y, scale, PIXEL_PALETTE)
  }
  drawAll(clouds)
  for (const hill of hills) drawHill(context, hill, groundY, cell)
  drawAll(trees)
  drawGround(context, layout)
  for (const { x, y, width, height } of posts) {
    const shade = Math.max(1, Math.round(width / 2))
    context.fillStyle = wood
    context.fillRect(x, y, width, height)
    context.fillStyle = woodDark
    context.fillRect(x + width - shade, y, shade, height)
  }
  drawAll([{ grid: SIGN_GRID, ...sign, scale: cell }])
  drawAll(tufts)
  drawAll(flowers)
  drawAll([{ grid: TABLE_GRID, ...table, scale: cell }])
}

/** Half a wave in steps of a cell. */
function drawHill(
  context: CanvasRenderingContext2D,
  { x, width, height, colour }: Hill,
  groundY: number,
  cell: number,
): void {
  const columns = Math.max(1, Math.round(width / cell))
  context.fillStyle = colour
  for (let i = 0; i < columns; i++) {
    const rise = Math.round((Math.sin((Math.PI * (i + 0.5)) / columns) * height) / cell) * cell
    context.fillRect(x + i * cell, groundY - rise, cell, rise)
  }
}

function drawGround(context: CanvasRenderingContext2D, layout: WorldLayout): void {
  const { width, height, cell, groundY, grassDeep } = layout
  /** Flecks in a row, all counted in cells. */
  const scatter = (y: number, first: number, every: number, length = 1) => {
    for (let x = first * cell; x < width; x += every * cell) {
      context.fillRect(x, y, length * cell, cell)
    }
  }
  context.fillStyle = grass
  context.fillRect(0, groundY, width, grassDeep)
  context.fillStyle = grassDark
  context.fillRect(0, groundY + grassDeep, width, cell)
  scatter(groundY + cell, 1, 3)
  scatter(groundY + 4 * cell, 3, 5)

  const soilY = groundY + grassDeep + cell
  if (soilY >= height) return
  context.fillStyle = soil
  context.fillRect(0, soilY, width, height - soilY)
  context.fillStyle = soilDark
  if (soilY + 3 * cell < height) scatter(soilY + 2 * cell, 2, 7, 2)
}
