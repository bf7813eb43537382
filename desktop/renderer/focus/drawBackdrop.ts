import { snap } from '../../shared/plain/snap'
import type { Phase } from '../frame/timeOfDay'
import { drawLand } from './drawLand'
import { offscreenLike } from './fitCanvas'
import { WORLD_COLOURS } from './pixelPalette'
import type { WorldLayout } from './worldLayout'

export type Light = 'day' | 'evening' | 'night'

export const lightOf = (phase: Phase): Light =>
  phase === 'evening' || phase === 'night' ? phase : 'day'

/** From high to low. */
export const SKIES: Record<Light, readonly [high: string, middle: string, low: string]> = {
  day: [WORLD_COLOURS.skyHigh, WORLD_COLOURS.skyMid, WORLD_COLOURS.skyLow],
  evening: ['#76799f', '#b6939f', '#e2b797'],
  night: ['#161c35', '#1e2644', '#2b3453'],
}

const VEILS: Record<Light, { colour: string; opacity: number } | null> = {
  day: null,
  evening: { colour: '#5b3d55', opacity: 0.16 },
  night: { colour: '#10152c', opacity: 0.5 },
}

/** The lit cells of a crescent, by row. */
const MOON = [
  [1, 2],
  [0, 1],
  [0, 1],
  [1, 2],
]

/** The whole world but for what moves. */
export function drawBackdrop(
  context: CanvasRenderingContext2D,
  layout: WorldLayout,
  light: Light = 'day',
): void {
  const { width, height, cell, groundY } = layout
  const edges = [0, snap(0.3 * height, cell), snap(0.5 * height, cell), groundY]
  SKIES[light].forEach((colour, band) => {
    const [top = 0, bottom = 0] = edges.slice(band)
    context.fillStyle = colour
    context.fillRect(0, top, width, Math.max(0, bottom - top))
  })
  if (light === 'night') drawNightSky(context, layout, snap(0.5 * height, cell))
  drawVeiledLand(context, layout, light)
}

/** The veil falls on what the land has painted alone: the sky behind it stays clear. */
function drawVeiledLand(
  context: CanvasRenderingContext2D,
  layout: WorldLayout,
  light: Light,
): void {
  const veil = VEILS[light]
  const offscreen = veil && offscreenLike(context)
  drawLand(offscreen ?? context, layout)
  if (!offscreen) return
  offscreen.globalCompositeOperation = 'source-atop'
  offscreen.globalAlpha = veil.opacity
  offscreen.fillStyle = veil.colour
  offscreen.fillRect(0, 0, layout.width, layout.height)
  context.save()
  context.resetTransform()
  context.drawImage(offscreen.canvas, 0, 0)
  context.restore()
}

/** Stars down to a line, and the moon. One width always has the same stars. */
function drawNightSky(
  context: CanvasRenderingContext2D,
  { width, cell }: WorldLayout,
  below: number,
): void {
  let seed = 7 + Math.round(width)
  const draw = () => {
    seed = (seed * 16_807) % 2_147_483_647
    return seed / 2_147_483_647
  }
  const stars = Math.max(6, Math.round(width / (10 * cell)))
  for (let star = 0; star < stars; star++) {
    const x = snap(draw() * (width - cell), cell)
    const y = snap(draw() * (below - 2 * cell), cell)
    context.fillStyle = draw() < 0.3 ? '#f4ecd0' : '#aeb4d4'
    context.fillRect(x, y, cell, cell)
  }
  const left = snap(0.82 * width, cell)
  context.fillStyle = '#efe4bf'
  MOON.forEach((columns, row) => {
    for (const column of columns) {
      context.fillRect(left + column * cell, (3 + row) * cell, cell, cell)
    }
  })
}
