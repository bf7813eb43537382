import { parseCatToken } from '../../shared/avatars/avatarTokens'
import { clamp } from '../../shared/plain/clamp'
import { darker } from './avatarColours'
import { finePalette } from './avatarPalette'
import { CAT_EYES } from './catArt'
import { FINE_CELLS } from './cells'
import { drawGrid, type PixelPalette } from './drawGrid'
import { fineGrid } from './fineGrid'

export type DrawOptions = {
  /** Draw the eyes closed. */
  blink?: boolean
  /** Which way the pupils look, in cells; each direction moves them one cell at most. */
  pupil?: { dx: number; dy: number }
  /** Milliseconds since a dizzy spell began: the eyes roll. */
  spin?: number
  /** Never show single cells, even when the bitmap matches the screen exactly. */
  smooth?: boolean
  /** Draw the bitmap this many times larger than the screen needs. */
  oversample?: number
}

/** Top left cells of a person's two pupils, each two cells wide and high. */
const FINE_EYES = [
  [10, 14],
  [20, 14],
] as const

const FINE_SPIN_MS = 640
const SPIN_STEP_MS = 70

/** Eight ways to look, clockwise from the right. */
const SPIN = [
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
  [-1, -1],
  [0, -1],
  [1, -1],
] as const

const readOptions = (options: DrawOptions | boolean): DrawOptions =>
  typeof options === 'boolean' ? { blink: options } : options

/** How large a token's bitmap must be for cells of whole device pixels. */
export function tokenBitmap(size: number, ratio: number, cells: number, oversample = 1) {
  const shown = size * ratio
  const cell = Math.max(1, Math.ceil((shown * Math.max(1, oversample)) / cells - 0.000001))
  const px = cell * cells
  return { cell, px, exact: Math.abs(px - shown) < 0.01 }
}

function sizeCanvas(
  canvas: HTMLCanvasElement,
  size: number,
  cells: number,
  { smooth = false, oversample }: DrawOptions,
): number {
  const ratio = clamp(window.devicePixelRatio || 1, 1, 3)
  const { cell, px, exact } = tokenBitmap(size, ratio, cells, oversample)
  canvas.width = px
  canvas.height = px
  canvas.style.width = `${size}px`
  canvas.style.height = `${size}px`
  canvas.style.imageRendering = exact && !smooth ? 'pixelated' : 'auto'
  return cell
}

/** -1, 0 or 1: half a cell and more is a whole one. */
function fineStep(displacement = 0): number {
  if (!Number.isFinite(displacement)) return 0
  return Math.sign(displacement) * Math.round(Math.min(1, Math.abs(displacement)))
}

type Fill = (letter: string, x: number, y: number, width: number, height?: number) => void
type Eyes = Pick<DrawOptions, 'blink' | 'pupil'> & { spinStep?: number }

function drawCatEyes(fill: Fill, { blink, pupil, spinStep }: Eyes): void {
  const dx = spinStep === undefined ? fineStep(pupil?.dx) : ([1, 0, -1, 0][spinStep % 4] ?? 0)
  for (const [x, y] of CAT_EYES) {
    if (blink) {
      fill('f', x, y, 3)
      fill('z', x, y + 1, 3)
    } else {
      fill('e', x + 1 + dx, y, 1, 2)
      fill('L', dx > 0 ? x : x + 2, y, 1)
    }
  }
}

function drawPersonEyes(fill: Fill, { blink, pupil, spinStep }: Eyes): void {
  FINE_EYES.forEach(([x, y], eye) => {
    fill('brow', x - 1, y - 3, 3)
    if (blink) {
      fill('z', x - 1, y + 1, 4)
      return
    }
    // The eyes roll in opposite directions.
    const turn =
      spinStep === undefined ? undefined : SPIN[eye === 0 ? spinStep : (8 - spinStep) % 8]
    const [dx, dy] = turn ?? [fineStep(pupil?.dx), fineStep(pupil?.dy)]
    fill('e', x + dx, y + dy, 2, 2)
    fill('L', x + dx, y + dy, 1)
  })
}

/** Draws a token at a size in layout pixels. A text that is no token leaves the canvas as it was. */
export function drawAvatar(
  canvas: HTMLCanvasElement,
  token: string,
  size: number,
  options: DrawOptions | boolean = {},
): void {
  const grid = fineGrid(token)
  const palette = finePalette(token)
  if (!grid || !palette) return
  const settings = readOptions(options)
  const cell = sizeCanvas(canvas, size, FINE_CELLS, settings)
  const context = canvas.getContext('2d')
  if (!context) return
  context.imageSmoothingEnabled = false
  context.clearRect(0, 0, canvas.width, canvas.height)
  drawGrid(context, grid, 0, 0, cell, palette)

  const colours: PixelPalette = { ...palette, brow: darker(palette.h ?? '#000000', 0.72) }
  const fill: Fill = (letter, x, y, width, height = 1) => {
    context.fillStyle = colours[letter] ?? 'transparent'
    context.fillRect(x * cell, y * cell, width * cell, height * cell)
  }
  const { blink, pupil, spin = -1 } = settings
  const isSpinning = spin >= 0 && spin < FINE_SPIN_MS
  const eyes = {
    blink,
    pupil,
    spinStep: isSpinning ? Math.floor(spin / SPIN_STEP_MS) % 8 : undefined,
  }
  if (parseCatToken(token)) drawCatEyes(fill, eyes)
  else drawPersonEyes(fill, eyes)
  // Glasses lie over the pupils.
  const glasses = grid.map((row) => row.replace(/[^g]/g, '.'))
  drawGrid(context, glasses, 0, 0, cell, palette)
}
