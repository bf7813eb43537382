import { clamp } from '../../shared/plain/clamp'
import { drawGrid } from '../avatars/drawGrid'
import { JAR_GRID } from './pictureGrids'
import { PIXEL_PALETTE } from './pixelPalette'

const isInside = (row: string): boolean => row.includes('i')
const TOP = JAR_GRID.findIndex(isInside)
const INSIDE = JAR_GRID.filter(isInside).length

/** A jar with honey up to a share of its height. */
export function drawJar(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  scale: number,
  fill = 1,
): void {
  const surface = TOP + INSIDE - Math.round(clamp(fill, 0, 1) * INSIDE)
  const honeyAt = (row: number) => (row < surface ? 'g' : row === surface ? 'H' : 'h')
  const jar = JAR_GRID.map((row, index) => row.replaceAll('i', honeyAt(index)))
  drawGrid(context, jar, x, y, scale, PIXEL_PALETTE)
}
